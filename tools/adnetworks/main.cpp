#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <set>
#include <sstream>
#include <stdexcept>
#include <string>

#include <pugixml.hpp>

// Adds the advertising networks of a list to those that the app's property list names, each once:
//
//     adnetworks LIST PLIST

namespace {

constexpr unsigned allButDeclaration = (pugi::parse_full & ~pugi::parse_declaration) | pugi::parse_ws_pcdata_single;

std::string Read(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::string text{std::istreambuf_iterator<char>(file), {}};
    if (!file) throw std::runtime_error(path.string() + ": cannot be read");
    return text;
}

/// The old file stays until the new one is whole.
void Replace(const std::filesystem::path& path, const std::string& text) {
    const std::filesystem::path place = std::filesystem::canonical(path), fresh = place.string() + ".new";
    std::ofstream file(fresh, std::ios::binary);
    file << text;
    file.close();
    if (!file) {
        std::error_code ignored;
        std::filesystem::remove(fresh, ignored);
        throw std::runtime_error(fresh.string() + ": cannot be written");
    }
    std::filesystem::permissions(fresh, std::filesystem::status(place).permissions());
    std::filesystem::rename(fresh, place);
}

pugi::xml_document Parse(const std::filesystem::path& path, const std::string& text) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size(), allButDeclaration);
    if (!result) {
        throw std::runtime_error(path.string() + ": " + result.description() + " at byte " +
                                 std::to_string(result.offset));
    }
    return document;
}

/// Some XML writers leave an empty "[]" at the end of the document type, which the app's build tools can't read.
std::string WithoutEmptySubset(std::string text) {
    const size_t type = text.find("<!DOCTYPE");
    if (type == text.npos) return text;
    const size_t subset = text.find("[]", type);
    if (subset < text.find('>', type)) text.erase(subset, 2);
    return text;
}

/// In a property list, the value of a key is the element after it.
pugi::xml_node NetworksOf(const pugi::xml_document& plist) {
    const pugi::xml_node key = plist.select_node("//key[text()='SKAdNetworkItems']").node();
    if (!key) throw std::runtime_error("SKAdNetworkItems key not found in info.plist. Unable to combine and replace.");
    pugi::xml_node value = key.next_sibling();
    while (value && value.type() != pugi::node_element) value = value.next_sibling();
    if (std::string_view(value.name()) == "array") return value;
    throw std::runtime_error("SKAdNetworkItems array node not found in info.plist. Unable to combine and replace.");
}

size_t Count(const pugi::xml_node& parent) {
    return static_cast<size_t>(std::ranges::count_if(
        parent.children(), [](const pugi::xml_node& child) { return child.type() != pugi::node_pcdata; }));
}

/// Adds the networks of `list` after those of `plist`, and returns a report.
std::string Combine(const pugi::xml_document& list, pugi::xml_document& plist) {
    pugi::xml_node old = NetworksOf(plist);
    const size_t before = Count(old);
    pugi::xml_node combined = old.parent().insert_child_after("array", old);
    std::set<std::string> known;
    for (const pugi::xml_node& from : {old, list.document_element()}) {
        for (const pugi::xml_node& network : from.children("dict")) {
            const pugi::xml_node id = network.child("string");
            if (id && known.insert(id.text().get()).second) combined.append_copy(network);
        }
    }
    old.parent().remove_child(old);

    const size_t after = Count(combined);
    std::ostringstream told;
    told << "Content combined. Modified info.plist saved. "
         << "\nNodes in SKADNETWORKS.xml: " << Count(list.document_element())
         << "\nNodes in info.plist before: " << before << "\nNodes in info.plist after: " << after
         << "\nDouble-check for duplicates: " << (known.size() == after ? "No duplicates found" : "Duplicates found");
    return told.str();
}

std::string Written(const pugi::xml_document& document) {
    std::ostringstream text;
    document.save(text, "\t", pugi::format_indent | pugi::format_no_declaration);
    return text.str();
}

}  // namespace

int main(int count, char** arguments) try {
    if (count != 3) {
        std::cerr << "adnetworks LIST PLIST: adds the advertising networks of LIST to those of the app's PLIST\n";
        return 2;
    }
    const std::filesystem::path listed = arguments[1], app = arguments[2];
    const pugi::xml_document list = Parse(listed, Read(listed));
    const std::string before = Read(app), cleaned = WithoutEmptySubset(before);
    pugi::xml_document plist = Parse(app, cleaned);
    try {
        const std::string told = Combine(list, plist);
        Replace(app, Written(plist));
        std::cout << told << '\n';
    } catch (const std::runtime_error&) {
        if (cleaned != before) Replace(app, cleaned);
        throw;
    }
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
