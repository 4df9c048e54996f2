#pragma once

#include <csignal>
#include <filesystem>
#include <sys/resource.h>

#include <gtest/gtest.h>

#include "tools/passing_folder.h"

/// While it exists, no file of this process can grow beyond a size, as if the disk were full.
class FullDisk {
public:
    explicit FullDisk(rlim_t bytes = 0) {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &usual);
        const rlimit full{bytes, usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &usual); }
    FullDisk(const FullDisk&) = delete;

private:
    rlimit usual;
};

/// A folder of its own for each test, deleted afterwards.
class FolderTest : public testing::Test {
protected:
    const PassingFolder passing;
    const std::filesystem::path& folder = passing.path;
};
