#include "tests/errors.h"

#include <algorithm>
#include <filesystem>

#include <gtest/gtest.h>

#include "platform/stage/answer.h"
#include "tools/drive/pace.h"

// Part of every test program.

namespace {

ExpectErrors* expecting = nullptr;

class Listener : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override {
        Pace::BeginAtNoon();
        // No test opens a window or plays a sound, also when the program is started by hand.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        // Tests expect English texts, whatever the machine speaks.
        setenv("LANG", "C", 1);
        unsetenv("LANGUAGE");
        // The assets lie beside the program.
        std::filesystem::current_path(std::filesystem::read_symlink("/proc/self/exe").parent_path());
        heardError = [](const std::string& error) {
            if (expecting) return expecting->errors.push_back(error);
            ADD_FAILURE() << "nobody expected this error: " << error;
        };
    }
};

const bool listening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new Listener);
    return true;
}();

}  // namespace

ExpectErrors::ExpectErrors() { expecting = this; }
ExpectErrors::~ExpectErrors() { expecting = nullptr; }

bool ExpectErrors::Heard(std::string_view where, std::string_view what) const {
    return std::ranges::any_of(errors, [&](const std::string& error) {
        return error.find(where) != error.npos && error.find(what) != error.npos;
    });
}
