#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

/// A folder of one's own, gone with all that is in it at the end: what runs side by side never meets in it.
class PassingFolder {
public:
    const std::filesystem::path path = Make();

    PassingFolder() = default;
    PassingFolder(const PassingFolder&) = delete;
    ~PassingFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }

private:
    static std::filesystem::path Make() {
        std::string name = (std::filesystem::temp_directory_path() / "burrowick-XXXXXX").string();
        if (!mkdtemp(name.data())) throw std::runtime_error("No folder can be made: " + name);
        return name;
    }
};
