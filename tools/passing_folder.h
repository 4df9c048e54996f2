#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

/// A temporary folder, deleted with everything in it by the destructor. Its name is unique, so programs that run at the
/// same time never share it.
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
