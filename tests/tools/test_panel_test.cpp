#include "tools/test_panel/test_panel.h"

#include <thread>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ip/udp.hpp>
#include <boost/asio/write.hpp>
#include <spdlog/fmt/ranges.h>

#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "server/sockets.h"
#include "tests/colony/home_map_fixture.h"

namespace asio = boost::asio;
using asio::ip::udp;

namespace {

/// A time server that answers every question with `reply`, or never if that is empty.
class TimeServer {
public:
    explicit TimeServer(std::string reply) : reply(std::move(reply)) {}
    ~TimeServer() {
        udp::socket(context, udp::v4()).send_to(asio::buffer("end"), socket.local_endpoint());
        thread.join();
    }
    std::string Address() const { return "127.0.0.1:" + std::to_string(socket.local_endpoint().port()); }

private:
    asio::io_context context;
    udp::socket socket{context, {asio::ip::address_v4::loopback(), 0}};
    std::string reply;
    std::thread thread{[this] {
        constexpr size_t question = 48;
        std::array<char, 100> heard;
        udp::endpoint from;
        while (socket.receive_from(asio::buffer(heard), from) == question) {
            if (!reply.empty()) socket.send_to(asio::buffer(reply), from);
        }
    }};
};

/// The time 1.5 seconds after the beginning of 1900.
std::string GoodReply() {
    std::string reply(48, '\0');
    reply[43] = 1;
    reply[44] = '\x80';
    return reply;
}

}  // namespace

class TestPanelTest : public HomeMapTest {
protected:
    void SetUp() override {
        TestPanel::Open();
        Stage::RunFrame(0);
        Stage::RunFrame(0);
        ASSERT_EQ(Stage::Scene(), TestPanel::scene);
    }
    static Object& Rows() { return Stage::First<TestPanel>()->owner; }
    static void Type(const char* field, std::string_view text) { Rows().Need<TextField>(field).SetText(text); }
    static void Press(const std::string& row) { Rows().Need<Button>(row + "/run").Press(); }
    static std::string Answer(const std::string& row) { return Rows().Need<Label>(row + "/answer").Text(); }
    static Colour Ant() { return Stage::Find("ant")->Get<Drawn>()->FullTint(); }
};

TEST_F(TestPanelTest, ARaidMovesTwoRatings) {
    struct {
        int eelo, pelo, escore, pscore;
        float percent;
        bool old;
        const char* change;
    } constexpr raids[] = {
        {1000, 1000, 0, 0, 100, false, "player 10, opponent -10"},
        {1000, 1000, 0, 0, 0, false, "player -10, opponent 10"},
        {1000, 1000, 0, 0, 62.5f, false, "player 2, opponent -2"},  // 2.5 is rounded to the even number
        {1000, 1000, 0, 0, 40, false, "player -2, opponent 2"},
        {3000, 1000, 0, 0, 49, false, "player 0, opponent 0"},
        {1000, 3000, 0, 0, 50, false, "player 0, opponent 0"},
        {1000, 1000, 500, 500, 100, true, "expected 0.5, bonus 10, player 20, opponent -20"},
        {1000, 1000, 500, 500, 25, true, "expected 0.5, bonus 0, player -5, opponent 5"},
    };
    for (const auto& raid : raids) {
        const auto lines = TestScript::CheckElo(raid.eelo, raid.pelo, raid.escore, raid.pscore, raid.percent, raid.old);
        EXPECT_EQ(fmt::format("{}", fmt::join(lines, ", ")), raid.change);
    }
}

TEST_F(TestPanelTest, ARowAnswersOrTellsWhatIsWrong) {
    struct {
        const char *row, *field, *text, *answer;
    } constexpr rows[] = {{"CheckElo", "porc", "62.5", "player 2, opponent -2"},
                          {"CheckElo", "porc", "much", "porc is no such number"},
                          {"GetSpeed", "num", "4", "6"},
                          {"SwapEndianness", "x", "5511223344", "44332211"},
                          {"LerpColor", "smoothness", "0", "smoothness is not above 0"},
                          {"GetNetworkTimeNew", "../servers/web", "", "web is empty"}};
    for (const auto& [row, field, text, answer] : rows) {
        if (*text) Type((std::string(row) + '/' + field).c_str(), text);
        Press(row);
        EXPECT_EQ(Answer(row), answer) << row;
    }
}

TEST_F(TestPanelTest, TheAntTurnsToDawnAndToNight) {
    Type("LerpColor/dawn", "ff8000");
    Type("LerpColor/night", "0000ff");
    Press("LerpColor");
    Run(7.5);
    EXPECT_NEAR(Ant().g, 0.75f, 0.02f);
    Run(8);
    EXPECT_NEAR(Ant().g, 0.5f, 0.02f);
    EXPECT_NEAR(Ant().r, 1, 0.05f);
    Run(16);
    EXPECT_EQ(Ant(), Colour::Hex(0x0000ff));
}

// The panel goes on while a time server is slow, sends a wrong answer, or none.
TEST_F(TestPanelTest, ATimeServerAnswersOrTheQueryEnds) {
    const TimeServer good(GoodReply()), curt("ten bytes."), silent("");
    struct {
        const char* row;
        std::string field, address, answer;
    } const queries[] = {{"GetNetworkTime", "servera", good.Address(), "1500 ms"},
                         {"GetNetworkTime3", "serverb", curt.Address(), "The answer has only 10 bytes"},
                         {"GetNetworkTime2", "servera", silent.Address(), "No answer in 3 s"}};
    Press("LerpColor");
    for (const auto& query : queries) {
        Type(("servers/" + query.field).c_str(), query.address);
        Press(query.row);
    }
    const auto begun = std::chrono::steady_clock::now();
    const Colour before = Ant();
    int frames = 0;
    for (; Answer("GetNetworkTime2").empty(); ++frames) {
        ASSERT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(20));
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Stage::RunFrame(0.01);
    }
    EXPECT_GT(frames, 10);
    EXPECT_NE(Ant(), before);
    for (const auto& query : queries) EXPECT_EQ(Answer(query.row), query.answer) << query.row;
}

TEST_F(TestPanelTest, AWebPageTellsTheTimeByItsDate) {
    asio::io_context context;
    asio::ip::tcp::acceptor door(context, {asio::ip::address_v4::loopback(), 0});
    std::thread server([&] {
        for (const char* date : {"Mon, 01 Jan 1900 00:00:02 GMT", "two o'clock"}) {
            asio::ip::tcp::socket guest = door.accept();
            std::array<char, 1000> question;
            guest.read_some(asio::buffer(question));
            const std::string page = "HTTP/1.1 404 Not Found\r\ndate: " + std::string(date) + "\r\n\r\n";
            asio::write(guest, asio::buffer(page));
        }
    });
    Type("servers/web", "http://127.0.0.1:" + std::to_string(door.local_endpoint().port()));
    for (const char* answer : {"2000 ms", "This is no date: \"two o'clock\""}) {
        Rows().Need<Label>("GetNetworkTimeNew/answer").SetText("");
        Press("GetNetworkTimeNew");
        for (int i = 0; i < 2000 && Answer("GetNetworkTimeNew").empty(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Stage::RunFrame(0.005);
        }
        EXPECT_EQ(Answer("GetNetworkTimeNew"), answer);
    }
    server.join();
}
