#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/write.hpp>

#include "log.h"
#include "server/certificates.h"
#include "server/host.h"
#include "server/world.h"
#include "tests/disk_fixture.h"
#include "tools/passing_certificate.h"

namespace {

class SecureTest : public FolderTest {};

/// A world that only takes encrypted connections from other machines.
class SecureWorldTest : public SecureTest {
protected:
    using tcp = boost::asio::ip::tcp;
    ~SecureWorldTest() override { Network::Stop(); }

    const PassingCertificate own{folder};
    World world{folder};
    const tcp::endpoint door{boost::asio::ip::address_v4::loopback(),
                             Host(world, {.certificate = own.certificate, .key = own.key})};
};

}  // namespace

TEST_F(SecureWorldTest, SilentConnectionsOfOneAddressMakeRoomForNewOnes) {
    boost::asio::io_context context;
    std::vector<tcp::socket> silent;
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < 402; ++i) silent.emplace_back(context).connect(door);
    char nothing = 0;
    boost::system::error_code closed;
    silent.front().read_some(boost::asio::buffer(&nothing, 1), closed);
    EXPECT_TRUE(closed);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(8)) << "it only ran out of time";
}

TEST_F(SecureWorldTest, AConnectionThatNegotiatesAnewIsClosed) {
    namespace ssl = boost::asio::ssl;
    const std::pair<int, int (*)(SSL*)> ways[] = {
        {TLS1_3_VERSION, [](SSL* client) { return SSL_key_update(client, SSL_KEY_UPDATE_NOT_REQUESTED); }},
        {TLS1_2_VERSION, SSL_renegotiate},
    };
    for (const auto& [version, negotiate] : ways) {
        SCOPED_TRACE(version);
        boost::asio::io_context context;
        ssl::context trusting(ssl::context::tls_client);
        SSL_CTX_set_max_proto_version(trusting.native_handle(), version);
        ssl::stream<tcp::socket> client(context, trusting);
        client.next_layer().connect(door);
        client.handshake(ssl::stream_base::client);
        negotiate(client.native_handle());
        boost::system::error_code end;
        boost::asio::write(client, boost::asio::buffer(std::string_view("GET / HTTP/1.1\r\n\r\n")), end);
        std::string answer;
        boost::asio::read(client, boost::asio::dynamic_buffer(answer), end);
        EXPECT_EQ(answer, "");
    }
}

TEST_F(SecureTest, AHostReadsWhichFileToMend) {
    create_directory(folder / "other");
    const PassingCertificate own(folder), other(folder / "other");
    const std::string certificate = own.certificate, key = own.key, missing = folder / "missing";
    const struct {
        std::string certificate, key, told;
    } wrong[] = {
        {missing, key, missing + " can't be read: No such file or directory"},
        {certificate, missing, missing + " can't be read: No such file or directory"},
        {key, key, key + " is no certificate in PEM format"},
        {certificate, certificate, certificate + " is no private key in PEM format, or needs a password"},
        {certificate, other.key, other.key.string() + " is not the key of " + certificate},
    };
    for (const auto& files : wrong) {
        try {
            const OwnCertificate read(files.certificate, files.key);
            ADD_FAILURE() << "not told: " << files.told;
        } catch (const std::exception& error) {
            EXPECT_EQ(error.what(), files.told);
        }
    }
}

TEST_F(SecureTest, ACertificateThatRunsOutIsToldOnceADay) {
    const Log log;
    for (const auto& [days, told] : {std::pair(3, ""), {2, "left: 2"}, {-1, "has run out"}}) {
        const PassingCertificate paper(folder, days);
        OwnCertificate own(paper.certificate, paper.key);
        for (int seconds = 0; seconds < 5; ++seconds)
            own.Now(OwnCertificate::Clock::now() + std::chrono::seconds(seconds));
        const std::string lines = log.Take();
        EXPECT_EQ(std::ranges::count(lines, '\n'), *told ? 1 : 0) << lines;
        EXPECT_NE(lines.find(told), lines.npos) << lines;
    }
}

TEST_F(SecureTest, ARenewedCertificateWithoutItsKeyIsToldOnceAfterAMinute) {
    const std::filesystem::path other = folder / "other";
    create_directory(other);
    const PassingCertificate old(folder), renewed(other);
    const Log log;

    OwnCertificate own(old.certificate, old.key);
    const auto start = OwnCertificate::Clock::now();
    const auto after = [&](int seconds) { return own.Now(start + std::chrono::seconds(seconds)); };
    const Wire::Certificates first = after(0);
    const auto renew = [](const std::filesystem::path& from, const std::filesystem::path& to) {
        copy_file(from, to, std::filesystem::copy_options::overwrite_existing);
        last_write_time(to, std::filesystem::file_time_type::clock::now() + std::chrono::seconds(1));
    };
    renew(renewed.certificate, old.certificate);
    for (const int seconds : {10, 60}) EXPECT_EQ(after(seconds), first);
    EXPECT_EQ(log.Take(), "");
    for (const int seconds : {80, 200}) EXPECT_EQ(after(seconds), first);
    const std::string told = log.Take();
    EXPECT_EQ(std::ranges::count(told, '\n'), 1) << told;
    renew(renewed.key, old.key);
    EXPECT_NE(after(210), first);
}
