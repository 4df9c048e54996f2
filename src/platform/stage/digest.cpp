#include "platform/stage/digest.h"

#include <stdexcept>

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

std::string Hex(std::string_view bytes) {
    constexpr char digits[] = "0123456789abcdef";
    std::string hex;
    for (const char byte : bytes) hex += {digits[static_cast<uint8_t>(byte) >> 4], digits[byte & 15]};
    return hex;
}

}  // namespace

std::string Sha256(std::string_view bytes) {
    char digest[32];
    if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<uint8_t*>(digest), nullptr, EVP_sha256(), nullptr)) {
        throw std::runtime_error("SHA-256 is not available");
    }
    return Hex({digest, sizeof digest});
}

std::string RandomBytes(size_t amount) {
    std::string bytes(amount, '\0');
    if (RAND_bytes(reinterpret_cast<uint8_t*>(bytes.data()), static_cast<int>(amount)) != 1) {
        throw std::runtime_error("There is no source of random bytes");
    }
    return bytes;
}

std::string RandomHex(size_t bytes) { return Hex(RandomBytes(bytes)); }

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(bytes.data()),
                                       reinterpret_cast<const uint8_t*>(text.data()), static_cast<int>(text.size()));
    if (length < 0) return std::nullopt;
    const size_t padding = text.size() - text.find_last_not_of('=') - 1;  // decoded as zeros
    bytes.resize(static_cast<size_t>(length) - std::min<size_t>(padding, 2));
    return bytes;
}
