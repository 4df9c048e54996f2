#pragma once

#include <chrono>
#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <sys/file.h>
#include <thread>
#include <unistd.h>

/// Reserves a data folder for one process. The system releases the lock when the process ends, even if it is killed.
class FolderLock {
public:
    /// Waits so long for another process to end.
    FolderLock(const std::filesystem::path& folder, const char* name, std::chrono::milliseconds patience = {}) {
        constexpr std::chrono::milliseconds pause(50);
        file = open((folder / name).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        for (; file >= 0; patience -= pause) {
            if (flock(file, LOCK_EX | LOCK_NB) == 0) return;
            if (patience <= pause) break;
            std::this_thread::sleep_for(pause);
        }
        if (file >= 0) close(file);
        throw std::runtime_error(folder.string() + (file < 0 ? " cannot be written" : " is in use by another game"));
    }
    ~FolderLock() { close(file); }
    FolderLock(const FolderLock&) = delete;

private:
    int file;
};
