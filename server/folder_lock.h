#pragma once

#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <sys/file.h>
#include <unistd.h>

/// Reserves a data folder for one process. The system releases the lock when the process ends, even if it is killed.
class FolderLock {
public:
    FolderLock(const std::filesystem::path& folder, const char* name) {
        file = open((folder / name).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) == 0) return;
        if (file >= 0) close(file);
        throw std::runtime_error(folder.string() + (file < 0 ? " cannot be written" : " is in use by another game"));
    }
    ~FolderLock() { close(file); }
    FolderLock(const FolderLock&) = delete;

private:
    int file;
};
