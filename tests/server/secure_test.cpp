#include <openssl/ec.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include "../platform/services/world_fixture.h"

namespace {

/// Makes a certificate that proves to be "localhost" to whoever trusts it.
void MakeCertificate(const std::filesystem::path& certificate, const std::filesystem::path& key) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> pair(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> paper(X509_new(), X509_free);
    X509_set_version(paper.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(paper.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(paper.get()), -60);
    X509_gmtime_adj(X509_getm_notAfter(paper.get()), 3600);
    X509_set_pubkey(paper.get(), pair.get());
    const auto* name = reinterpret_cast<const uint8_t*>("localhost");
    X509_NAME_add_entry_by_txt(X509_get_subject_name(paper.get()), "CN", MBSTRING_ASC, name, -1, -1, 0);
    X509_set_issuer_name(paper.get(), X509_get_subject_name(paper.get()));
    X509_EXTENSION* place = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
    X509_add_ext(paper.get(), place, -1);
    X509_EXTENSION_free(place);
    X509_sign(paper.get(), pair.get(), EVP_sha256());

    const auto write = [](const std::filesystem::path& file, auto print) {
        const std::unique_ptr<FILE, decltype(&fclose)> open(fopen(file.c_str(), "w"), fclose);
        ASSERT_TRUE(print(open.get()));
    };
    write(certificate, [&](FILE* file) { return PEM_write_X509(file, paper.get()); });
    write(key,
          [&](FILE* file) { return PEM_write_PrivateKey(file, pair.get(), nullptr, nullptr, 0, nullptr, nullptr); });
}

class SecureTest : public FolderTest {
protected:
    ~SecureTest() override {
        Services::Stop();
        Network::Stop();
    }
    /// Whether the configuration can be read from the world within a moment.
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
    const std::string certificate = folder / "certificate.pem", key = folder / "key.pem";
    MakeCertificate(certificate, key);
    World world(folder / "world");
    const std::string port = std::to_string(Host(world, {.certificate = certificate, .key = key}));
    EXPECT_TRUE(Reaches("wss://localhost:" + port, certificate));
    EXPECT_FALSE(Reaches("wss://localhost:" + port, "")) << "nobody vouches for the certificate";
    EXPECT_FALSE(Reaches("wss://127.0.0.1:" + port, certificate)) << "it names another place";
    EXPECT_FALSE(Reaches("localhost:" + port, certificate)) << "plain speech is no use here";
    Network::Stop();
}
