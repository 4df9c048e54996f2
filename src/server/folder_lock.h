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
    /// Another process has reserved the folder.
    struct Taken : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// Waits so long for another process to end.
    FolderLock(const std::filesystem::path& folder, const char* name, std::chrono::milliseconds patience = {}) {
        constexpr std::chrono::milliseconds pause(50);
        file = open((folder / name).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        if (file < 0) throw std::runtime_error(folder.string() + " cannot be written");
        for (; flock(file, LOCK_EX | LOCK_NB) != 0; patience -= pause) {
            if (patience <= pause) {
                close(file);
                throw Taken(folder.string() + " is in use by another game");
            }
            std::this_thread::sleep_for(pause);
        }
    }
    ~FolderLock() { close(file); }
    FolderLock(const FolderLock&) = delete;

private:
    int file;
};
