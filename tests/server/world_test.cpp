#include "server/world.h"

#include <condition_variable>
#include <fstream>
#include <future>
#include <random>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>

#include "server/host.h"
#include "tests/disk_fixture.h"

namespace {

class WorldFileTest : public FolderTest {};

/// A guest in the same process that records what it is told.
struct Neighbour : Guest {
    std::mutex mutex;
    std::condition_variable change;
    std::vector<Data> heard;
    const void* household = this;
    std::atomic<bool> keepsUp = true;

    const void* Household() const override { return household; }
    bool MayHear() override { return keepsUp; }
    void Deliver(const Data& message) override {
        const std::lock_guard held(mutex);
        heard.push_back(message);
        change.notify_all();
    }
    void Dismiss(const std::string&) override {}
    size_t Amount() {
        const std::lock_guard held(mutex);
        return heard.size();
    }
    Data Wait(size_t amount) {
        std::unique_lock held(mutex);
        change.wait_for(held, std::chrono::seconds(60), [&] { return heard.size() >= amount; });
        return heard.size() < amount ? Data() : heard[amount - 1];
    }
};

/// A client at the other end of a socket that can send any text.
class Stranger {
public:
    explicit Stranger(uint16_t port)
        : socket(Network::Connect("127.0.0.1:" + std::to_string(port), "",
                                  {[ears = ears] { ears->opened = true; },
                                   [ears = ears](std::string_view text) {
                                       const std::lock_guard held(ears->mutex);
                                       ears->heard.emplace_back(text);
                                   },
                                   [ears = ears] { ears->closed = true; }})) {
        Until([this] { return ears->opened.load(); });
    }
    void Say(std::string text) { socket->Send(std::move(text)); }
    std::string Answer() {
        Until([this] { return ears->closed || !Heard().empty(); });
        const std::string answer = Heard();
        const std::lock_guard held(ears->mutex);
        if (!ears->heard.empty()) ears->heard.erase(ears->heard.begin());
        return answer;
    }
    size_t Answers() const {
        const std::lock_guard held(ears->mutex);
        return ears->heard.size();
    }
    std::string Ask(std::string text) {
        Say(std::move(text));
        return Answer();
    }
    bool Closed() const { return ears->closed; }
    bool IsSentAway() {
        return Until([this] { return ears->closed.load(); });
    }

private:
    /// Kept apart, since answers may still arrive when the stranger is gone.
    struct Ears {
        std::atomic<bool> opened = false, closed = false;
        std::mutex mutex;
        std::vector<std::string> heard;
    };

    std::string Heard() {
        const std::lock_guard held(ears->mutex);
        return ears->heard.empty() ? "" : ears->heard.front();
    }
    template <class Condition>
    static bool Until(const Condition& condition) {
        for (int i = 0; i < 5000 && !condition(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return condition();
    }

    std::shared_ptr<Ears> ears = std::make_shared<Ears>();
    std::shared_ptr<Socket> socket;
};

/// A client that reads only when it is told to.
class Deaf {
public:
    Deaf(uint16_t port, int buffer) : socket(context, tcp::v4()) {
        socket.set_option(tcp::socket::receive_buffer_size(buffer));
        socket.connect({boost::asio::ip::address_v4::loopback(), port});
        Send(
            "GET / HTTP/1.1\r\nHost: localhost\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
            "Sec-WebSocket-Version: 13\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n");
        ReadUntil("\r\n\r\n");  // the server drops what comes before it has opened the web socket
    }
    static std::string Frame(char kind, const std::string& text) {
        return std::string{kind, static_cast<char>(0x80 + text.size()), 0, 0, 0, 0} + text;  // masked with zeros
    }
    void Say(const std::string& text) { Send(Frame('\x81', text)); }
    void Send(const std::string& bytes) { boost::asio::write(socket, boost::asio::buffer(bytes), closed); }
    void ReadUntil(std::string_view end) { boost::asio::read_until(socket, boost::asio::dynamic_buffer(heard), end); }
    bool IsSentAway() {
        for (int i = 0; i < 20 && !closed; ++i) {  // only the second write to a closed connection fails
            Send(Frame('\x8a', ""));
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return closed.failed();
    }
    boost::system::error_code closed;

private:
    using tcp = boost::asio::ip::tcp;
    boost::asio::io_context context;
    tcp::socket socket;
    std::string heard;
};

class HostTest : public FolderTest {
protected:
    ~HostTest() override { Network::Stop(); }

    /// Signs in, always as the same player and the same client. Returns the path of the colony, which is in "us7".
    std::string SignIn(Stranger& player) {
        player.Ask(R"({"do":"greet","id":0,"session":"7f3a","device":"phone"})");
        const std::string answer = player.Ask(
            R"({"do":"signin","id":0,"provider":"google","secret":"0123456789012345678901234567890123456789"})");
        const std::string colony = "users/" + Data::FromJson(answer)->At("account/id").Text();
        world.Put("usi", colony, 7);
        return colony;
    }
    static std::string SignInAs(const std::string& name) {
        return R"({"do":"signin","id":1,"provider":"google","secret":")" + name + std::string(40, 'x') + "\"}";
    }
    static std::string Write(int id, const std::string& place, const std::string& json, const char* instance = "us7") {
        return R"({"do":"write","in":")" + std::string(instance) + R"(","id":)" + std::to_string(id) +
               R"(,"put":[{"at":")" + place + R"(","is":)" + json + "}]}";
    }

    /// Whether an answer says that everything was written.
    static bool Wrote(const std::string& answer) { return answer.starts_with(R"({"done":true,"id":1,"step":)"); }

    World world{folder};
    uint16_t port = Host(world, {});
};

}  // namespace

TEST_F(HostTest, SurvivesBadInput) {
    const std::string deep(100'000, '[');
    const std::string bad[] = {
        "",
        "{\"do\":",
        "null",
        "[1,2]",
        R"({"do":"dance","id":1})",
        R"({"do":5,"id":1})",
        R"({"do":"read"})",
        R"({"do":"read","id":{"a":1},"in":[],"at":{}})",
        "{\"do\":\"\xff\"}",
        R"({"do":"write","id":1,"put":{"a/b":1}})",
        "\"" + std::string(100'000, 'x') + "\"",
        deep.substr(0, 60'000),
    };
    for (const std::string& text : bad) {
        Stranger stranger(port);
        stranger.Say(text);
        EXPECT_TRUE(stranger.IsSentAway()) << text.substr(0, 60);
    }

    // Messages that are only pointless get an answer.
    const std::string tooLong = "MyVars/" + std::string(1000, 'x');
    const std::pair<std::string, const char*> pointless[] = {
        {R"({"do":"read","id":1,"in":"nowhere","at":"x"})", R"({"id":1,"refused":"Permission denied"})"},
        {R"({"do":"read","id":1,"in":{"a":1},"at":7})", R"({"id":1,"refused":"Permission denied"})"},
        {R"({"do":"write","id":1,"in":"us1"})", R"({"done":true,"id":1})"},
        {R"({"do":"write","id":1,"in":"us1","put":[{"at":"a//b","is":1}]})",
         R"({"done":true,"id":1,"refused":{"0":"Permission denied"}})"},
        {R"({"do":"signin","id":1,"provider":"google","secret":"short"})",
         R"({"id":1,"refused":"No such credential"})"},
        {R"({"do":"listen","id":1,"in":"us1","at":")" + tooLong + "\"}", R"({"id":1,"refused":"Permission denied"})"},
        {R"({"do":"find","id":1,"in":"us1","at":"MyVars/Coop","first":-5,"last":99999999999})",
         R"({"done":true,"id":1})"},
    };
    for (const auto& [question, answer] : pointless) {
        Stranger stranger(port);
        stranger.Say(question);
        EXPECT_EQ(stranger.Answer(), answer);
    }
}

TEST_F(HostTest, ClientsThatWantTooMuchWait) {
    using Connections = std::vector<std::unique_ptr<Stranger>>;
    const std::string question = R"({"do":"read","id":2,"in":"us1","at":"MyVars/curDB"})";
    const auto start = std::chrono::steady_clock::now();
    const auto flood = [](const Connections& connections, int times, const std::string& text) {
        for (int i = 0; i < times; ++i) connections[static_cast<size_t>(i) % connections.size()]->Say(text);
    };
    // At most `most` answers at once, and then `refill` per second.
    const auto expectAnswers = [&](const Connections& connections, double most, double refill) {
        size_t answers = 0;
        for (const auto& connection : connections) {
            answers += connection->Answers();
            EXPECT_FALSE(connection->Closed());
        }
        const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
        EXPECT_LE(static_cast<double>(answers), most + passed.count() * refill);
        EXPECT_NE(connections.front()->Answer(), "");
    };

    Connections stranger, player, names;
    stranger.push_back(std::make_unique<Stranger>(port));
    flood(stranger, 20'000, question);

    std::string colony;
    for (int i = 0; i < 4; ++i) colony = SignIn(*player.emplace_back(std::make_unique<Stranger>(port)));
    world.Put("us7", colony, std::string(1'000'000, 'x'));
    flood(player, 100, R"({"do":"read","id":2,"in":"us7","at":")" + colony + "\"}");

    Stranger other(port);
    EXPECT_EQ(other.Ask(question), R"({"done":true,"id":2,"is":3})") << "nobody else waits";
    expectAnswers(stranger, 300, 1000);
    expectAnswers(player, 10, 1);

    // Each of these players alone could afford it, but not all from one address.
    for (int i = 0; i < 20; ++i) {
        names.push_back(std::make_unique<Stranger>(port));
        names[i]->Ask(SignInAs(std::to_string(i)));
    }
    flood(names, 80'000, question);
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    expectAnswers(names, 30'000, 2000);
}

TEST_F(HostTest, AClientThatSaysLittleWaitsForNobodyAtItsAddress) {
    world.Put("us1", "MyVars/News", std::string(1'000'000, 'x'));
    std::vector<std::unique_ptr<Stranger>> greedy;
    for (int i = 0; i < 20; ++i) {
        greedy.push_back(std::make_unique<Stranger>(port));
        greedy[i]->Ask(SignInAs(std::to_string(i)));
    }
    for (int i = 0; i < 100; ++i) greedy[i % 20]->Say(R"({"do":"read","id":2,"in":"us1","at":"MyVars/News"})");
    for (const auto& one : greedy) one->Answer();  // all other answers together take half a minute
    Stranger quiet(port);
    EXPECT_NE(quiet.Ask(SignInAs("quiet")).find("account"), std::string::npos);
    EXPECT_EQ(quiet.Ask(R"({"do":"read","id":2,"in":"us1","at":"MyVars/curDB"})"), R"({"done":true,"id":2,"is":3})");
}

TEST_F(HostTest, TheOldestConnectionOfAPlayerGivesWay) {
    std::vector<std::unique_ptr<Stranger>> connections;
    for (int i = 0; i < 5; ++i) SignIn(*connections.emplace_back(std::make_unique<Stranger>(port)));
    EXPECT_TRUE(connections[0]->IsSentAway());
    const std::string question = R"({"do":"read","id":1,"in":"us1","at":"MyVars/curDB"})";
    for (int i = 1; i < 5; ++i) EXPECT_EQ(connections[i]->Ask(question), R"({"done":true,"id":1,"is":3})");
}

TEST_F(HostTest, AfterManyNewAccountsTheNextOneTakesSeconds) {
    constexpr int school = 100, more = 3;
    std::vector<std::unique_ptr<Stranger>> guests;
    for (int i = 0; i < school + more; ++i) {
        guests.push_back(std::make_unique<Stranger>(port));
        guests[i]->Say(SignInAs(std::to_string(i)));
        if (i < school) EXPECT_NE(guests[i]->Answer().find("account"), std::string::npos) << i;
    }
    Stranger again(port);
    EXPECT_NE(again.Ask(SignInAs("0")).find("account"), std::string::npos) << "a player with an account is let in";
    EXPECT_EQ(guests[school + 1]->Answers(), 0);
    guests[school].reset();  // a guest that has left needs no account
    EXPECT_NE(guests[school + 1]->Answer().find("account"), std::string::npos);
    EXPECT_EQ(guests[school + 2]->Answers(), 0);
}

TEST_F(HostTest, SilentStrangersShutNobodyOut) {
    std::vector<std::unique_ptr<Stranger>> crowd;
    Stranger player(port);
    const std::string colony = SignIn(player);
    for (int i = 0; i < 410; ++i) crowd.push_back(std::make_unique<Stranger>(port));
    Stranger newcomer(port);
    EXPECT_NE(newcomer.Ask(SignInAs("newcomer")).find("account"), std::string::npos);
    EXPECT_TRUE(crowd[0]->IsSentAway());
    EXPECT_TRUE(Wrote(player.Ask(Write(1, colony + "/Gems", "1"))));
}

TEST_F(HostTest, WhoWaitsForAnAccountKeepsItsPlace) {
    for (int i = 0; i <= 100; ++i) Stranger(port).Ask(SignInAs(std::to_string(i)));
    Stranger first(port);
    first.Say(SignInAs("first"));
    std::vector<std::unique_ptr<Stranger>> crowd;
    for (int i = 0; i < 450; ++i) {
        crowd.push_back(std::make_unique<Stranger>(port));
        if (i % 2) crowd.back()->Say(SignInAs("late " + std::to_string(i)));
    }
    EXPECT_NE(first.Answer().find("account"), std::string::npos);
}

TEST_F(HostTest, ManyNewAccountsKeepNoKnownPlayerOut) {
    const auto known = std::make_shared<Neighbour>();
    world.Enter(known);
    const auto open = [&](const std::string& name) {
        const size_t before = known->Amount();
        world.Receive(known, *Data::FromJson(SignInAs(name)));
        known->Wait(before + 1);
    };
    open("anna");
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    std::vector<std::unique_ptr<Stranger>> crowd;
    for (int i = 0; i < 400; ++i) {
        open(std::to_string(i));
        crowd.push_back(std::make_unique<Stranger>(port));
        crowd.back()->Ask(SignInAs(std::to_string(i)));
    }
    Stranger anna(port);
    for (int i = 0; i < 90; ++i) crowd.push_back(std::make_unique<Stranger>(port));  // before she has signed in
    EXPECT_NE(anna.Ask(SignInAs("anna")).find("account"), std::string::npos);
    Stranger newcomer(port);
    EXPECT_NE(newcomer.Ask(SignInAs("0")).find("account"), std::string::npos);
    EXPECT_FALSE(anna.Closed());
}

TEST_F(HostTest, ManyListenersAtOneAddressLeaveRoomForOthers) {
    const std::string path = "MyVars/" + std::string(200, 'x');
    const auto listen = [&](int id) {
        return R"({"do":"listen","id":)" + std::to_string(id) + R"(,"in":"us1","at":")" + path + "\"}";
    };
    std::vector<std::unique_ptr<Stranger>> crowd;
    std::string answer;
    for (int i = 0; i < 300 && answer.find("Too many") == answer.npos; ++i) {
        crowd.push_back(std::make_unique<Stranger>(port));
        constexpr int each = 80;
        for (int id = 1; id <= each; ++id) crowd.back()->Say(listen(id));
        for (int id = 1; id <= each; ++id) answer = crowd.back()->Answer();
    }
    ASSERT_NE(answer.find("Too many"), answer.npos);
    Stranger player(port);
    EXPECT_EQ(player.Ask(R"({"do":"listen","id":1,"in":"us1","at":"MyVars/News"})"), R"({"id":1,"on":1})");
}

TEST_F(HostTest, RefusesWhatWouldBeTooMuchAtOnce) {
    Stranger player(port);
    const std::string colony = SignIn(player);
    Data rows;
    for (int i = 0; i < 20'000; ++i) rows.Put("Ant" + std::to_string(i) + "/Rating", i);
    world.Put("us1", "Ranking", rows);
    for (const char* question : {R"({"do":"read","id":1,"in":"us1","at":"Ranking"})",
                                 R"({"do":"find","id":1,"in":"us1","at":"Ranking","by":"Rating"})"}) {
        EXPECT_EQ(player.Ask(question), R"({"id":1,"refused":"Too large for one answer"})");
    }
    EXPECT_EQ(player.Ask(R"({"do":"listen","id":1,"in":"us1","at":"Ranking"})"),
              R"({"id":1,"refused":"Permission denied"})")
        << "every change would cost as much as the whole list";
    EXPECT_EQ(player.Ask(R"({"do":"find","id":1,"in":"us1","at":"Ranking","by":"Rating","last":1})"),
              R"({"done":true,"found":{"0":{"is":{"Rating":19999},"key":"Ant19999"}},"id":1})");

    for (const auto& [instance, place] : {std::pair("us7", colony), std::pair("bdp", "PVP" + colony.substr(5))}) {
        const size_t most = World::MostWrites(instance);
        const auto write = [&](size_t amount) {
            std::string puts;
            for (size_t i = 0; i < amount; ++i) {
                puts += (i ? "," : "") + (R"({"is":1,"at":")" + place + '/') + std::to_string(i) + "\"}";
            }
            return R"({"do":"write","id":1,"in":")" + std::string(instance) + R"(","put":[)" + puts + "]}";
        };
        EXPECT_EQ(player.Ask(write(most + 1)), R"({"id":1,"refused":"Too many writes at once"})");
        EXPECT_FALSE(world.Look(instance, place).Exists());
        EXPECT_TRUE(Wrote(player.Ask(write(most))));
    }
}

TEST_F(HostTest, ANameThatWasClaimedAndNeverTakenGoesBack) {
    world.faults.clockStandsAt = 1'704'844'800'000;  // day 45299
    Stranger player(port);
    const std::string colony = SignIn(player), id = colony.substr(6);
    const std::string entry = '"' + id + "_45299\"";
    player.Ask(Write(1, "SocNicks/anna", entry, "us1"));
    world.Put("us1", colony + "/pInfo/nickname", "Anna");
    player.Ask(Write(2, "SocNicks/second", entry, "us1"));
    player.Ask(Write(3, "SocNicks/third", entry, "us1"));
    EXPECT_EQ(world.Look("us1", "SocNicks").Json(), "{\"anna\":" + entry + ",\"third\":" + entry + '}');
}

TEST_F(HostTest, DoesARepeatedWriteOnce) {
    Stranger before(port), after(port);
    const std::string colony = SignIn(before);
    before.Ask(Write(1, colony + "/Gems", "1"));
    const std::string refusal = before.Ask(Write(2, colony + "/pInfo/Cb", "1"));
    for (int id = 3; id < 600; ++id) before.Ask(Write(id, colony + "/Gems", "2"));

    SignIn(after);  // the answers got lost with the connection
    EXPECT_EQ(after.Ask(Write(1, colony + "/Gems", "1")), R"({"done":true,"id":1})");
    EXPECT_EQ(after.Ask(Write(2, colony + "/pInfo/Cb", "1")), refusal);
    EXPECT_EQ(world.Look("us7", colony + "/Gems").Json(), "2");
    after.Ask(Write(600, colony + "/Gems", "3"));
    EXPECT_EQ(world.Look("us7", colony + "/Gems").Json(), "3");
}

TEST_F(HostTest, OutlivesAFullDisk) {
    Stranger player(port);
    const std::string colony = SignIn(player);
    {
        const FullDisk full(100'000);
        player.Say(Write(1, colony + "/Gems", '"' + std::string(120'000, 'x') + '"'));
        EXPECT_TRUE(player.IsSentAway()) << "so that it comes again and repeats what was not kept";
        EXPECT_FALSE(world.Put("us1", "MyVars/News", std::string(500'000, 'x')));
    }

    Stranger again(port);
    SignIn(again);
    EXPECT_TRUE(Wrote(again.Ask(Write(1, colony + "/Gems", "3"))));
    EXPECT_EQ(world.Look("us7", colony).Json(), R"({"Gems":3})");
}

TEST_F(HostTest, ReadsNoMoreOfARequestThanItsHead) {
    using boost::asio::ip::tcp;
    boost::asio::io_context context;
    tcp::socket socket(context);
    socket.connect({boost::asio::ip::address_v4::loopback(), port});
    const std::string_view head = "POST / HTTP/1.1\r\nContent-Length: 1000000\r\n\r\n";
    boost::asio::write(socket, boost::asio::buffer(head));
    std::string answer;
    boost::system::error_code end;
    boost::asio::read(socket, boost::asio::dynamic_buffer(answer), end);
    EXPECT_NE(answer.find(worldMarker), std::string::npos);
}

TEST_F(HostTest, AClientThatOnlySendsPingsAndReadsNothingIsClosed) {
    world.Put("us1", "MyVars/News", std::string(300'000, 'x'));
    Deaf client(port, 1024);
    client.Say(R"({"do":"read","id":1,"in":"us1","at":"MyVars/News"})");
    client.ReadUntil("xxx");  // the rest of the answer waits
    const std::string ping = Deaf::Frame('\x89', "still there?");
    for (int i = 0; i < 1'000'000 && !client.closed; ++i) client.Send(ping);
    EXPECT_TRUE(client.closed);
}

TEST_F(HostTest, ClientsThatReadNothingDoNotFillTheMemory) {
    constexpr int many = 40;
    world.Put("us1", "MyVars/News", std::string(1'000'000, 'x'));
    std::vector<std::unique_ptr<Deaf>> crowd;
    for (int i = 0; i < many; ++i) {
        crowd.push_back(std::make_unique<Deaf>(port, 1024));
        crowd.back()->Say(R"({"do":"read","id":1,"in":"us1","at":"MyVars/News"})");
        crowd.back()->ReadUntil("xxx");
    }
    Stranger player(port);
    EXPECT_GT(player.Ask(R"({"do":"read","id":1,"in":"us1","at":"MyVars/News"})").size(), 1'000'000);
    const auto gone = std::ranges::count_if(crowd, [](const auto& client) { return client->IsSentAway(); });
    EXPECT_TRUE(gone > 0 && gone < many / 2) << gone;
}

TEST_F(HostTest, OpensToOtherMachinesOnlyWithACertificate) {
    EXPECT_THROW(Host(world, {.address = "0.0.0.0"}), std::runtime_error);
}

TEST_F(WorldFileTest, IsOpenedOnce) {
    World world(folder);
    EXPECT_THROW(World again(folder), std::runtime_error);
}

TEST_F(WorldFileTest, GuestsTakeTurns) {
    World world(folder);
    const auto busy = std::make_shared<Neighbour>(), other = std::make_shared<Neighbour>();
    Data write = *Data::FromJson(R"({"do":"write","id":1,"in":"us7"})"),
         question = *Data::FromJson(R"({"do":"read","id":1})");
    for (int i = 0; i < 400; ++i) write.Put("put/" + std::to_string(i) + "/at", "users/nobody");
    world.Enter(busy);
    world.Enter(other);
    constexpr size_t amount = 1000;
    for (size_t i = 0; i < amount; ++i) world.Receive(busy, write);
    world.Receive(other, question);
    other->Wait(1);
    EXPECT_LT(busy->Amount(), amount);
    EXPECT_TRUE(busy->Wait(amount).Exists());

    // The same household with many connections.
    std::vector<std::shared_ptr<Neighbour>> names;
    for (int i = 0; i < 200; ++i) {
        names.push_back(std::make_shared<Neighbour>());
        names.back()->household = busy.get();
        world.Enter(names.back());
        world.Receive(names.back(), write);
    }
    world.Receive(other, question);
    other->Wait(2);
    EXPECT_EQ(names.back()->Amount(), 0);
    EXPECT_TRUE(names.back()->Wait(1).Exists());
}

TEST_F(WorldFileTest, SlowClientsGetTheLatestValueButEveryMessage) {
    World world(folder);
    const auto slow = std::make_shared<Neighbour>(), quick = std::make_shared<Neighbour>();
    const std::string room = "Rooms/0A1B2C/";
    for (const auto& guest : {slow, quick}) {
        world.Enter(guest);
        world.Receive(guest, *Data::FromJson(R"({"do":"signin","id":1,"provider":"google",
                                                 "secret":"0123456789012345678901234567890123456789"})"));
        const auto listen = [&](int id, const std::string& place, bool children) {
            Data message = *Data::FromJson(R"({"do":"listen","in":"bdcp"})");
            message.Put("id", id);
            message.Put("at", room + place);
            message.Put("children", children);
            world.Receive(guest, message);
        };
        listen(2, "King/pos", false);
        listen(3, "chat", false);
        listen(4, "Online", true);
    }
    const auto heard = [](Neighbour& guest) {
        const std::lock_guard held(guest.mutex);
        std::string heard;
        for (size_t i = 4; i < guest.heard.size(); ++i) heard += guest.heard[i].Json();
        return heard;
    };
    slow->Wait(4);
    slow->keepsUp = false;
    for (int i = 1; i <= 3; ++i) {
        world.Put("bdcp", room + "King/pos", i);
        world.Put("bdcp", room + "chat", i);
        world.Put("bdcp", room + "chat/0", {});  // nothing is there, so nobody hears the message again
        world.Put("bdcp", room + "Online/anna", i % 2 ? Data(i) : Data());
    }
    EXPECT_EQ(quick->Wait(13)["added"].Json(), R"({"anna":3})");
    EXPECT_EQ(heard(*slow), "");

    slow->keepsUp = true;
    slow->Wait(11);
    EXPECT_EQ(heard(*slow), R"({"is":3,"on":2})"
                            R"({"is":1,"on":3}{"is":2,"on":3}{"is":3,"on":3})"
                            R"({"added":{"anna":1},"on":4}{"on":4,"removed":{"anna":1}}{"added":{"anna":3},"on":4})");

    // A client that has missed too much is told who is there now.
    slow->keepsUp = false;
    for (const char* who : {"ben", "cleo"}) world.Put("bdcp", room + "Online/" + who, std::string(600'000, 'x'));
    world.Put("bdcp", room + "Online", *Data::FromJson(R"({"dora":5})"));
    slow->keepsUp = true;
    EXPECT_EQ(slow->Wait(12).Json(), R"({"added":{"dora":5},"again":true,"on":4})");

    slow->keepsUp = false;
    for (int i = 1; i <= 30; ++i) world.Put("bdcp", room + "chat", std::string(1000, 'x') + std::to_string(i));
    world.Receive(slow, *Data::FromJson(R"({"do":"read","id":5,"in":"us1","at":"MyVars"})"));
    world.Look("us1", "MyVars");
    slow->keepsUp = true;
    EXPECT_TRUE(slow->Wait(43)["is"].Text().ends_with("x30")) << "his answer does not wait for a long chat to end";
}

// The member's further changes wait, and so does what comes after them in the same instance, but nothing else. Whoever
// leaves needn't wait for the end.
TEST_F(WorldFileTest, AMemberWhoChangesTheClanAllTheTimeWaits) {
    World world(folder);
    for (const char* goes : {"signout", ""}) {
        const auto member = std::make_shared<Neighbour>();
        world.Enter(member);
        Data signIn = *Data::FromJson(R"({"do":"signin","id":0,"provider":"google"})");
        signIn.Put("secret", goes + std::string(40, 'x'));
        world.Receive(member, signIn);
        const std::string record = "Clans/Ants/Membs/" + member->Wait(1).At("account/id").Text();
        world.Put("cl1", record + "/rank", 4);
        const auto say = [&](const char* what, int id, const std::string& instance, const std::string& place) {
            Data message;
            message.Put("do", what);
            message.Put("id", id);
            message.Put("in", instance);
            message.Put("at", place);
            message.Put("put/0/at", place);
            message.Put("put/0/is", id);
            world.Receive(member, message);
        };
        for (int i = 1; i <= 40; ++i) say("write", i, "cl1", record + "/pts");
        say("read", 41, "cl1", record + "/pts");
        say("read", 42, "us1", "MyVars/curDB");
        for (int step = 0; step < 2; ++step) world.Look("cl1", "");  // answers are sent after a step
        const size_t heard = member->Amount();
        EXPECT_EQ(member->Wait(heard)["id"].Whole(), 42);
        EXPECT_LT(heard, 36);
        if (*goes) {
            say(goes, 43, "", "");
        } else {
            world.Leave(member);
        }
        EXPECT_EQ(world.Look("cl1", record + "/pts").Whole(), 40);
    }
}

static std::shared_ptr<Neighbour> SignedIn(World& world, const char* provider = "google") {
    const auto guest = std::make_shared<Neighbour>();
    world.Enter(guest);
    Data message = *Data::FromJson(R"({"do":"signin","id":0,"secret":"0123456789012345678901234567890123456789"})");
    message.Put("provider", provider);
    world.Receive(guest, message);
    return guest;
}

// The news that the member hears meanwhile once kept the rest waiting until the next message.
TEST_F(WorldFileTest, AMemberWhoWaitsAndListensGetsOn) {
    World world(folder);
    const auto member = SignedIn(world);
    const std::string points = "Clans/Ants/Membs/" + member->Wait(1).At("account/id").Text() + "/pts";
    world.Put("cl1", points, 0);
    world.Receive(member, *Data::FromJson(R"({"do":"listen","id":1,"in":"cl1","at":")" + points + "\"}"));
    constexpr int atOnce = 31;
    for (int i = 1; i <= atOnce + 1; ++i) {
        Data message = *Data::FromJson(R"({"do":"write","in":"cl1"})");
        message.Put("id", i);
        message.Put("put/0/at", points);
        message.Put("put/0/is", i);
        world.Receive(member, message);
    }
    const auto written = [&] { return world.Look("cl1", points).Whole(); };
    EXPECT_EQ(written(), atOnce);
    for (int i = 0; i < 60 && written() == atOnce; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_EQ(written(), atOnce + 1);
}

TEST_F(WorldFileTest, WhoGuessesTheCodesOfPrivateRoomsWaits) {
    World world(folder);
    world.Put("bdcp", "Rooms/5EC2E7/Lead", "ben");
    const auto player = SignedIn(world);
    const auto ask = [&](const std::string& code) {
        Data message = *Data::FromJson(R"({"do":"read","id":1,"in":"bdcp"})");
        message.Put("at", "Rooms/" + code);
        world.Receive(player, message);
        world.Look("bdcp", "");
        return player->Amount();
    };
    for (int i = 0; i < 50; ++i) ask("5EC2E7");
    EXPECT_TRUE(player->Wait(51).Exists()) << "a room that is there costs nothing";
    for (int i = 0; i < 50; ++i) ask(std::to_string(100'000 + i));
    EXPECT_LT(ask("5EC2E7"), 51 + 18);
}

TEST_F(WorldFileTest, WhoOpensRoomsLearnsNoCodesOfPrivateOnes) {
    World world(folder);
    world.Put("bdcp", "Rooms/5EC2E7/Lead", "ben");
    const auto player = SignedIn(world);
    const std::string id = player->Wait(1).At("account/id").Text();
    const auto open = [&](const std::string& instance, const std::string& code) {
        Data message = *Data::FromJson(R"({"do":"write","id":1})");
        message.Put("in", instance);
        message.Put("put/0/at", "Rooms/" + code + "/Lead");
        message.Put("put/0/is", id);
        world.Receive(player, message);
        return world.Look(instance, "Rooms/" + code + "/Lead").Text() == id;
    };
    EXPECT_TRUE(open("bdcf", "5EC2E7")) << "as if the code were free";
    for (int i = 0; i < 50; ++i) open("bdcp", std::to_string(100'000 + i));
    EXPECT_LT(player->Amount(), 2 + 18);
}

// When the connection of a friend who was dropped comes back, his game listens to the room again, which may be gone.
TEST_F(WorldFileTest, WhoWasDroppedFromAPrivateRoomGuessesNoCodes) {
    World world(folder);
    const auto anna = SignedIn(world), ben = SignedIn(world, "facebook");
    const std::string leader = anna->Wait(1).At("account/id").Text(), id = ben->Wait(1).At("account/id").Text();
    world.Put("us1", "SocNicks/ben", id + "_1");
    const std::string room = "Rooms/5EC2E7", entry = room + "/Online/" + id + "-Ben-FF0000-0";
    const auto write = [&](const std::shared_ptr<Neighbour>& player, const std::string& place, const Data& value) {
        Data message = *Data::FromJson(R"({"do":"write","id":1,"in":"bdcp"})");
        message.Put("put/0/at", place);
        message.Put("put/0/is", value);
        world.Receive(player, message);
        return world.Look("bdcp", place).Exists() == value.Exists();
    };
    ASSERT_TRUE(write(anna, room + "/Lead", leader) && write(anna, room + "/Open", 1));
    ASSERT_TRUE(write(ben, entry, Data::ServerTime()));
    ASSERT_TRUE(write(anna, entry, {}) && write(anna, room, {}));
    const size_t before = ben->Amount();
    const auto ask = [&](const char* what, const std::string& place) {
        Data message = *Data::FromJson(R"({"id":2,"in":"bdcp"})");
        message.Put("do", what);
        message.Put("at", place);
        world.Receive(ben, message);
    };
    constexpr int places = 20;
    for (int i = 0; i < places; ++i) ask("listen", room + "/chat");
    ask("read", "Rooms/5EC2E8");
    for (int step = 0; step < 2; ++step) world.Look("bdcp", "");
    EXPECT_EQ(ben->Amount(), before + places + 1);
}

TEST_F(WorldFileTest, WhoBothersOthersAllTheTimeWaits) {
    World world(folder);
    const auto player = SignedIn(world);
    for (const char* line : {R"({"do":"write","id":1,"in":"bdcf",
            "put":[{"at":"Rooms/5EC2E7/chat","is":"<color=#FF0000>Ben: </color>hello"}]})",
                             R"({"do":"write","id":1,"in":"cl1",
            "put":[{"at":"Clans/Ants/chatlive","is":"hello"},{"at":"Clans/Ants/chat/1/1","is":"hello"}]})",
                             R"({"do":"write","id":1,"in":"cl1","put":[{"at":"Notis/ben/invite/Ants","is":1}]})",
                             R"({"do":"write","id":1,"in":"cl1","put":[{"at":"Clans/Ants/Online/ben"}]})",
                             R"({"do":"write","id":1,"in":"bdc2","put":[{"at":"Rooms/5EC2E7/Online/ben"}]})"}) {
        const size_t before = player->Amount();
        for (int i = 0; i < 80; ++i) world.Receive(player, *Data::FromJson(line));
        for (int step = 0; step < 2; ++step) world.Look("bdcf", "");
        EXPECT_LT(player->Amount(), before + 70) << line;
    }
}

TEST_F(WorldFileTest, AWorldWhoseFolderWasDeletedTakesNothingMore) {
    World world(folder);
    EXPECT_TRUE(world.Put("us1", "MyVars/News", 1));
    std::filesystem::remove_all(folder);
    EXPECT_FALSE(world.Put("us1", "MyVars/News", 2));
    EXPECT_TRUE(world.OutOfRoom());
}

TEST_F(WorldFileTest, KeepsTheOrderOfItsListsOverARestart) {
    for (int start = 0; start < 2; ++start) {
        World world(folder);
        if (start == 0) {
            Data players;
            for (int i = 0; i < 2000; ++i) players.Put(std::to_string(i) + "/Rating", i * 7 % 2000);
            world.Put("us1", "Ranking", players);
        }
        const auto guest = std::make_shared<Neighbour>();
        world.Enter(guest);
        world.Receive(guest, *Data::FromJson(R"({"do":"signin","id":1,"provider":"google",
                                                 "secret":"0123456789012345678901234567890123456789"})"));
        world.Receive(guest, *Data::FromJson(
                                 R"({"do":"find","id":2,"in":"us1","at":"Ranking","by":"Rating","from":7,"first":2})"));
        EXPECT_EQ(guest->Wait(2)["found"].Json(),
                  R"({"0":{"is":{"Rating":7},"key":"1"},"1":{"is":{"Rating":8},"key":"1144"}})");
    }
}

TEST_F(WorldFileTest, WhatWasAgreedIsNotDoneAgainAfterARestart) {
    for (int start = 0; start < 2; ++start) {
        World world(folder);
        const auto guest = std::make_shared<Neighbour>();
        world.Enter(guest);
        world.Receive(guest, *Data::FromJson(R"({"do":"greet","id":0,"session":"7f3a","device":"phone"})"));
        world.Receive(guest, *Data::FromJson(R"({"do":"signin","id":0,"provider":"google",
                                                 "secret":"0123456789012345678901234567890123456789"})"));
        const std::string place = "users/" + guest->Wait(2).At("account/id").Text() + "/Gems";
        Data gift = *Data::FromJson(R"({"do":"write","id":5,"in":"us1","together":true,"put":[{"is":3}]})");
        gift.Put("put/0/at", place);
        gift.Put("if/0/at", place);
        world.Receive(guest, gift);
        EXPECT_EQ(guest->Wait(3)["done"], Data(true));
        EXPECT_EQ(world.Look("us1", place).Exists(), start == 0);
        world.Put("us1", place, {});  // spent
    }
}

/// Signs in with an account that belongs to the name, and returns its id.
static std::string SignInAs(World& world, const std::string& name) {
    const auto guest = std::make_shared<Neighbour>();
    world.Enter(guest);
    Data message = *Data::FromJson(R"({"do":"signin","id":0,"provider":"google"})");
    message.Put("secret", name + std::string(40, 'x'));
    world.Receive(guest, message);
    return guest->Wait(1).At("account/id").Text();
}

/// As if a day had passed since all accounts were created.
static void MakeAccountsOlder(Store& store) {
    for (auto& [digest, member] : store.MembersAfter("")) {
        store.RemoveMember(digest);
        member.created -= 86'400'000;
        store.AddMember(digest, member);
    }
    store.Commit();
}

TEST_F(WorldFileTest, AnAccountWithoutAColonyIsRemovedAfterADay) {
    std::string anna, zoe;
    {
        World world(folder);
        anna = SignInAs(world, "anna");
        zoe = SignInAs(world, "zoe");
        world.Put("us1", "users/" + anna + "/Gems", 1);
        for (const auto& [id, name] : {std::pair(anna, "anna"), std::pair(zoe, "zoe")}) {
            world.Put("bdp", "PVP/" + id + "/DefVars", 1);
            for (const char* registry : {"SocNicks/", "searcher/"}) world.Put("us1", std::string(registry) + name, id);
            world.Put("us1", std::string("Ranking/") + name, 1);
            world.Put("usi", "users/" + id, 7);
            world.Put("notes", "Begun/" + id + "/45299", 1);
        }
    }
    Store store(folder / "world.db");
    MakeAccountsOlder(store);
    World world(folder);
    world.Look("bdp", "PVP");  // and then it tidies up
    EXPECT_EQ(world.Look("bdp", "PVP").Json(), "{\"" + anna + R"(":{"DefVars":1}})");
    for (const char* list : {"Ranking", "searcher", "SocNicks"})
        EXPECT_EQ(world.Look("us1", list).Children().size(), 1);
    for (const auto& [instance, list] : {std::pair("usi", "users"), {"notes", "Begun"}})
        EXPECT_EQ(world.Look(instance, list).Children().size(), 1);
    const auto left = store.MembersAfter("");
    ASSERT_EQ(left.size(), 1);
    EXPECT_EQ(left.begin()->second.id, anna);
    EXPECT_EQ(SignInAs(world, "zoe"), zoe) << "a player who comes back gets the same id";
}

TEST_F(WorldFileTest, AnAccountThatIsRemovedLeavesItsClan) {
    {
        World world(folder);
        const std::string anna = SignInAs(world, "anna");
        world.Put("us1", "users/" + anna + "/Gems", 1);
        const auto found = [&](const std::string& clan, const std::string& queen, const std::string& member) {
            world.Put("cl1", "Clans/" + clan + "/Upds/Leader", queen);
            world.Put("cl1", "PubClans/" + clan + "/Score", 1);
            for (const std::string& id : {queen, member}) {
                world.Put("cl1", "Clans/" + clan + "/Membs/" + id + "/elo", 24'999);
                world.Put("notes", "Member/" + id, clan);
            }
        };
        found("Weavers", anna, SignInAs(world, "zoe"));
        found("Fakes", SignInAs(world, "max"), SignInAs(world, "eve"));
    }
    Store store(folder / "world.db");
    MakeAccountsOlder(store);
    World world(folder);
    world.Look("cl1", "");  // and then it tidies up
    EXPECT_EQ(world.Look("cl1", "PubClans").Json(), R"({"Weavers":{"Numm":1,"Score":24999}})")
        << "a clan without players has ended";
    EXPECT_EQ(world.Look("cl1", "Clans").Children().size(), 1);
    EXPECT_EQ(world.Look("cl1", "Clans/Weavers/Membs").Children().size(), 1);
}

TEST_F(WorldFileTest, RemembersOnlyTheLastOfManyAgreedWrites) {
    Store store(folder / "world.db");
    constexpr int64_t many = 3000, day = 86'400'000;
    for (int64_t message = 1; message <= many; ++message) store.RememberAgreed("anna", "7f3a", message, message);
    EXPECT_TRUE(store.WasAgreed("anna", "7f3a", many - 900));
    EXPECT_FALSE(store.WasAgreed("anna", "7f3a", many - 1100));
    store.RememberAgreed("anna", "7f3a", many + 1, many + day);
    EXPECT_FALSE(store.WasAgreed("anna", "7f3a", many - 1));
    store.Commit();
}

TEST_F(WorldFileTest, RemovingANodeKeepsItsNeighbours) {
    for (const bool gone : {false, true}) {
        World world(folder);
        if (!gone)
            world.Put("cl1", "Clans", *Data::FromJson(R"({"Ants":{"chat":{"1":"a","2":"b"}},"Ants!":1,"Ants0":2})"));
        if (!gone) world.Put("cl1", "Clans/Ants", {});
        EXPECT_EQ(world.Look("cl1", "Clans").Json(), R"({"Ants!":1,"Ants0":2})") << gone;
    }
}

TEST_F(WorldFileTest, TheFileHoldsWhatAMessageLeavesHoweverItsWritesOverlap) {
    std::mt19937 dice(1);
    const auto oneOf = [&](const auto& things) { return things[dice() % std::size(things)]; };
    constexpr const char* keys[] = {"a", "b"};
    constexpr const char* values[] = {"null", "null", "1", R"("x")", R"({"a":1})", R"({"a":{"b":2},"b":3})"};
    std::string colony;
    Data now;
    {
        World world(folder);
        const auto player = std::make_shared<Neighbour>();
        world.Enter(player);
        world.Receive(player, *Data::FromJson(R"({"do":"signin","id":0,"provider":"google",
                                                  "secret":"0123456789012345678901234567890123456789"})"));
        colony = "users/" + player->Wait(1).At("account/id").Text();
        world.Put("usi", colony, 7);
        for (int id = 1; id <= 300; ++id) {
            Data message = *Data::FromJson(R"({"do":"write","in":"us7"})");
            message.Put("id", id);
            const bool refused = id % 3 == 0;
            if (refused) message.Put("together", true);
            for (int i = 0; i < 8; ++i) {
                std::string path = colony;
                for (size_t depth = dice() % 4 + 1; depth > 0; --depth) path += std::string("/") + oneOf(keys);
                message.Put("put/" + std::to_string(i) + "/at", path);
                message.Put("put/" + std::to_string(i) + "/is", *Data::FromJson(oneOf(values)));
            }
            if (refused) message.Put("put/8/at", "users/nobody");
            world.Receive(player, message);
        }
        now = world.Look("us7", colony);
    }
    EXPECT_TRUE(now.HasChildren());
    EXPECT_EQ(Store(folder / "world.db").Look("us7", colony).Json(), now.Json());
}

TEST_F(WorldFileTest, EntriesWithoutAColonyAreRemovedFromAnOlderWorld) {
    {
        Store store(folder / "world.db");
        store.Change("bdp", "PVP", {}, *Data::FromJson(R"({"anna":{"DefVars":{"Workers":5}},"ben":{"Rating":1}})"));
        store.Change("bdm", "Match", {}, *Data::FromJson(R"({"anna":{"elo":1},"ben":{"elo":1,"sh":5}})"));
        store.Change("us1", "searcher", {}, *Data::FromJson(R"({"Anna":"anna","Ben":"ben"})"));
        store.Change("us1", "Ranking", {}, *Data::FromJson(R"({"Anna":1,"Ben":1,"Old":1})"));
        store.Commit();
    }
    World world(folder);
    EXPECT_EQ(world.Look("bdm", "Match").Json(), R"({"anna":{"elo":1},"ben":{"sh":5}})");
    EXPECT_EQ(world.Look("us1", "Ranking").Json(), R"({"Anna":1,"Old":1})");
}

TEST_F(WorldFileTest, RaidsOfAnOlderWorldGoOn) {
    {
        Store store(folder / "world.db");
        store.Change("notes", "Raids", {},
                     *Data::FromJson(R"({"anna":{"1000":"ben","2000":"dora"},"zoe":{"3000":"ben"}})"));
        store.Commit();
    }
    World world(folder);
    EXPECT_EQ(world.Look("notes", "").Json(),
              R"({"Raiders":{"ben":{"1000":"anna","3000":"zoe"},"dora":{"2000":"anna"}}})");
}

TEST_F(WorldFileTest, TellsWhichFileIsDamaged) {
    std::ofstream(folder / "world.db") << std::string(5000, 'x');
    try {
        const World world(folder);
        FAIL() << "it was opened";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find(folder / "world.db"), std::string::npos) << error.what();
    }
}

TEST_F(WorldFileTest, IsForItsOwnerOnly) {
    using std::filesystem::perms;
    World world(folder);
    world.Put("us1", "MyVars/Maint", 1);
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        EXPECT_EQ(file.status().permissions() & (perms::group_all | perms::others_all), perms::none) << file.path();
    }
}

TEST_F(WorldFileTest, TakesTheOperatorsOrdersWhileItRuns) {
    World world(folder);
    Store operators(folder / "world.db");
    operators.Give({"set", "us1", "MyVars/Maint", 1});
    for (int i = 0; i < 3000 && operators.HasOrders(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(world.Look("us1", "MyVars/Maint").Json(), "1");
    const Data all = operators.Load()["us1"];
    EXPECT_EQ(all.At("MyVars/Maint").Json(), "1");
    for (const char* path : {"", "MyVars", "MyVars/Maint", "MyVars/Clan", "MyVars/Cla", "MyVars/Clan/price1/x"}) {
        EXPECT_EQ(operators.Look("us1", path), all.At(path)) << path;
    }
}

TEST_F(WorldFileTest, ASettingThatTheOperatorRemovesHasItsDefault) {
    World world(folder);
    world.Put("us1", "MyVars/Event", 2);
    Store operators(folder / "world.db");
    operators.Give({"set", "us1", "MyVars/Event", {}});
    for (int i = 0; i < 3000 && operators.HasOrders(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(world.Look("us1", "MyVars/Event").Json(), "0");
}

TEST_F(WorldFileTest, TakesEachOrderOnceWhileMoreArrive) {
    constexpr int amount = 300;
    Store world(folder / "world.db");
    std::atomic given = false;
    std::thread operators([&] {
        Store file(folder / "world.db");
        for (int number = 0; number < amount; ++number) file.Give({"set", "us1", "MyVars/Maint", number});
        given = true;
    });
    int taken = 0;
    while (!given || world.HasOrders()) {
        world.TakeOrders([&](const Order& order) { EXPECT_EQ(order.value.Whole(), taken++); });
        world.Commit();
    }
    operators.join();
    EXPECT_EQ(taken, amount);
}

TEST_F(WorldFileTest, FillsInWhatANewVersionAddsToTheConfiguration) {
    {
        World world(folder);
        world.Put("us1", "MyVars/Maint", 1);
        world.Put("us1", "MyVars/curDB", {});
    }
    World world(folder);
    EXPECT_EQ(world.Look("us1", "MyVars/Maint").Json(), "1");
    EXPECT_EQ(world.Look("us1", "MyVars/curDB").Json(), "3");
}

TEST(WorldDeathTest, AKilledWorldKeepsWhatItHasAnswered) {
    testing::FLAGS_gtest_death_test_style = "threadsafe";  // which runs this test again from its start
    std::string name = (std::filesystem::temp_directory_path() / "burrowick-XXXXXX").string();
    if (!getenv("WORLD_TO_KILL")) setenv("WORLD_TO_KILL", mkdtemp(name.data()), 1);
    const std::filesystem::path folder = getenv("WORLD_TO_KILL");

    struct Player : Guest {
        std::promise<std::string> id;
        void Deliver(const Data& message) override {
            if (message["id"].Whole() == 1) id.set_value(message.At("account/id").Text());
            if (message["id"].Whole() == 2) raise(SIGKILL);
        }
        void Dismiss(const std::string&) override {}
    };
    const auto play = [&] {
        World world(folder);
        const auto player = std::make_shared<Player>();
        world.Enter(player);
        world.Receive(player, *Data::FromJson(R"({"do":"signin","id":1,"provider":"google",
                                                  "secret":"0123456789012345678901234567890123456789"})"));
        Data write = *Data::FromJson(R"({"do":"write","id":2,"in":"us1","put":[{"is":12}]})");
        write.Put("put/0/at", "users/" + player->id.get_future().get() + "/Gems");
        world.Receive(player, write);
        sleep(10);
    };
    EXPECT_EXIT(play(), testing::KilledBySignal(SIGKILL), "");

    World world(folder);
    const Data colonies = world.Look("us1", "users");
    ASSERT_EQ(colonies.Children().size(), 1);
    EXPECT_EQ(colonies.Children().begin()->second.Json(), R"({"Gems":12})");
    std::filesystem::remove_all(folder);
}

TEST_F(WorldFileTest, NewDefaultsReplaceUnchangedSettingsOnce) {
    const auto look = [&](std::string_view seed) {
        World world(folder, seed);
        return world.Look("us1", "MyVars/Coop").Json();
    };
    const auto choose = [&](const char* setting, int value) {
        World(folder, "{}").Put("us1", std::string("MyVars/Coop/") + setting, value);
    };
    EXPECT_EQ(look(R"({"us1":{"MyVars":{"Coop":{"crab":50,"king":20}}}})"), R"({"crab":50,"king":20})");
    choose("king", 30);
    constexpr const char* later = R"({"us1":{"MyVars":{"Coop":{"crab":5,"king":2}}},
        "was":{"1":{"Coop":{"crab":50}},"2":{"Coop":{"king":20}}}})";
    EXPECT_EQ(look(later), R"({"crab":5,"king":30})");
    choose("crab", 50);
    EXPECT_EQ(look(later), R"({"crab":50,"king":30})") << "it was taken over once";
}

TEST_F(WorldFileTest, AnOldWorldGetsTheSettingsOfANewOne) {
    constexpr const char* first = R"({"us1":{"MyVars":{"CoopEnable":0,"CrabEnable":0,"CoopFrogOn":0,"ClanEnable":0,
        "Coop":{"kinghp":20000,"queenhp":25000,"crabhp":50000,"teroff":20,"resinwin":1,"legswin":1,
                "shards":3,"Frog":{"honwin":1}}}}})";
    const std::filesystem::path another = folder / "another";
    std::filesystem::create_directory(another);
    World(folder, first);
    World old(folder, ""), fresh(another, "");
    EXPECT_EQ(old.Look("us1", "MyVars").Json(), fresh.Look("us1", "MyVars").Json());
}
