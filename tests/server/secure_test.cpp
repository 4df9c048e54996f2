#include "../platform/services/world_fixture.h"
#include "tools/passing_certificate.h"

namespace {

class SecureTest : public FolderTest {
protected:
    ~SecureTest() override {
        Services::Stop();
        Network::Stop();
    }
    /// Whether the configuration can be read from the world within a short time.
    bool Reaches(const std::string& server, const std::string& authority) {
        Services::Start({.folder = folder / "player", .server = server, .authority = authority});
        const Answer<Reading> read = Database::Open("local:us1").At("MyVars").Read();
        for (int i = 0; i < 500 && !read.Ready(); ++i) {
            Services::DeliverAnswers();
            Services::EndOfFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return read.Ready() && read.Get().value.Exists();
    }
};

}  // namespace

TEST_F(SecureTest, TheGameTalksOnlyToAWorldThatProvesItsName) {
    std::filesystem::create_directories(folder / "world");
    const PassingCertificate own(folder);
    const std::string certificate = own.certificate;
    World world(folder / "world");
    const std::string port = std::to_string(Host(world, {.certificate = certificate, .key = own.key}));
    EXPECT_TRUE(Reaches("wss://localhost:" + port, certificate));
    EXPECT_FALSE(Reaches("wss://localhost:" + port, "")) << "nobody vouches for the certificate";
    EXPECT_FALSE(Reaches("wss://127.0.0.1:" + port, certificate)) << "it names another place";
    EXPECT_FALSE(Reaches("localhost:" + port, certificate)) << "the world only accepts encrypted connections";

    const PassingCertificate renewed(folder);
    std::this_thread::sleep_for(std::chrono::milliseconds(1100));  // the server looks once a second
    EXPECT_TRUE(Reaches("wss://localhost:" + port, certificate));
    Network::Stop();
}
