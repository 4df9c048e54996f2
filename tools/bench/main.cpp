// Prints how fast things are, one figure a line. `bench stage` prints only those of BenchStage.

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "platform/picture/pictures.h"
#include "tools/bench/figures.h"

int main(int count, char** words) {
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    Pictures::folder = (std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets/pictures").string();
    bool found = false;
    for (const Figures& figures : allFigures) {
        if (count > 1 && figures.name != words[1]) continue;
        figures.print();
        found = true;
    }
    if (!found) std::fprintf(stderr, "There is no benchmark called %s.\n", words[1]);
    return found ? 0 : 1;
}
