// Hosts a shared world, and carries the operator's commands to one.
#include <csignal>
#include <iostream>
#include <map>
#include <set>
#include <sys/resource.h>
#include <thread>

#include <spdlog/spdlog.h>

#include "server/access.h"
#include "server/folder_lock.h"
#include "server/host.h"
#include "server/seed.h"
#include "server/world.h"

namespace {

constexpr const char* help = R"(Hosts a shared world for Burrowick.

  burrowick-server [--data DIR] [--listen ADDRESS] [--port PORT] [--certificate FILE --key FILE] [--development]
  burrowick-server [--data DIR] get INSTANCE PATH
  burrowick-server [--data DIR] set INSTANCE PATH JSON      (null removes; a setting gets its default)
  burrowick-server [--data DIR] closed|deaf 0|1             (of a world started with --development:
  burrowick-server [--data DIR] delay MILLISECONDS           everybody is cut off, messages get lost,
  burrowick-server [--data DIR] shift SECONDS                answers come late, the clock is wrong)

It listens on this machine only, unless an address and a certificate are given. The folder is "world" at first.
Players' accounts belong to the host name under which they join, so keep that name. Games on this machine can always
join at localhost.
Configuration is what stands in instance us1 under MyVars: set us1 MyVars/Maint 1
)";

const std::set<std::string> faults = {"closed", "deaf", "delay", "shift"};

struct Arguments {
    std::map<std::string, std::string> options;
    std::vector<std::string> words;

    std::string Get(const std::string& name, const std::string& otherwise) const {
        const auto found = options.find(name);
        return found == options.end() ? otherwise : found->second;
    }
};

int64_t WholeNumber(const std::string& text) {
    const auto number = Data::FromJson(text).value_or(Data()).Whole();
    if (!number) throw std::runtime_error("\"" + text + "\" is no whole number");
    return *number;
}

uint16_t PortNumber(const std::string& text) {
    const int64_t number = WholeNumber(text);
    if (number < 0 || number > 65535) throw std::runtime_error("There is no port " + text);
    return static_cast<uint16_t>(number);
}

Arguments Read(int count, char** texts) {
    Arguments arguments;
    for (int i = 1; i < count; ++i) {
        const std::string text = texts[i];
        const bool hasValue =
            text == "--data" || text == "--listen" || text == "--port" || text == "--certificate" || text == "--key";
        if (text == "--development" || text == "--help") {
            arguments.options[text] = "1";
        } else if (hasValue && i + 1 < count) {
            arguments.options[text] = texts[++i];
        } else if (text.starts_with("--")) {
            throw std::runtime_error("Unknown or incomplete option " + text);
        } else {
            arguments.words.push_back(text);
        }
    }
    if (arguments.options.contains("--certificate") != arguments.options.contains("--key")) {
        throw std::runtime_error("--certificate and --key are only of use together");
    }
    return arguments;
}

void Serve(const std::filesystem::path& folder, const Arguments& arguments) {
    if (std::filesystem::create_directories(folder)) {
        std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    }

    // Only this thread takes the signals that end the program.
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    // As many guests as the system permits.
    rlimit files;
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);

    World world(folder);
    world.faults.obeyed = arguments.options.contains("--development");
    Network::Door door;
    door.address = arguments.Get("--listen", door.address);
    door.port = PortNumber(arguments.Get("--port", Network::defaultPort));
    door.certificate = arguments.Get("--certificate", "");
    door.key = arguments.Get("--key", "");
    const uint16_t port = Host(world, door);
    const WebAddress place{.host = door.address, .port = std::to_string(port)};
    spdlog::info("The world in {} is open at {}", folder.string(), place.Place());

    int signal;
    sigwait(&endings, &signal);
    Network::Stop();
}

/// Writes an order into the world's file and waits until the world has taken it. If no server is running, this opens
/// the world itself for a moment.
void Command(const std::filesystem::path& folder, const Order& order) {
    Store store(folder / "world.db");
    store.Give(order);
    for (int patience = 50; store.HasOrders() && patience > 0; --patience) {
        try {
            World asleep(folder);
        } catch (const FolderLock::Taken&) {  // a server is running
        } catch (...) {
            store.DropOrders();  // or it would be carried out some other day
            throw;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    if (store.HasOrders()) throw std::runtime_error("The world has not taken the order yet");
}

/// Whether a game could read this number. Only settings that are written with a point at first may have decimals.
bool FitsNumber(const Data& atFirst, const Data& value) {
    if (atFirst.Json().find('.') != std::string::npos) return value.IsNumber();
    const auto whole = value.Whole();
    return whole && std::in_range<int>(*whole) && value == Data(*whole);  // not "2.0" or "1e3"
}

/// Whether all settings are of the same kind as at first. Otherwise no game could read any of them, and nobody could
/// play.
bool FitsSettings(const Data& atFirst, const Data& value) {
    if (!value.Exists() || !atFirst.Exists()) return true;
    if (atFirst.IsNumber()) return FitsNumber(atFirst, value);
    if (atFirst.Flag()) return value.Flag().has_value();
    return atFirst.HasChildren() == value.HasChildren() &&
           std::ranges::all_of(atFirst.Children(),
                               [&](const auto& child) { return FitsSettings(child.second, value[child.first]); });
}

/// A misspelt setting would change nothing. The texts of news are the only ones that a new world lacks.
bool IsUnknownSetting(std::string_view path, const Data& atFirst) {
    return path.starts_with("MyVars/") && !path.starts_with("MyVars/Inftx") && !atFirst.Exists();
}

void Obey(const std::filesystem::path& folder, const std::vector<std::string>& words) {
    const std::string& what = words[0];
    if (!exists(folder / "world.db")) throw std::runtime_error("There is no world in " + folder.string());
    if (what == "get" && words.size() == 3) {
        std::cout << Store(folder / "world.db").Look(words[1], words[2]).Json() << '\n';
    } else if (what == "set" && words.size() == 4) {
        const auto value = Data::FromJson(words[3]);
        if (!value) throw std::runtime_error("\"" + words[3] + "\" is no proper JSON");
        if (!Access::KnowsInstance(words[1])) throw std::runtime_error("There is no instance " + words[1]);
        if (!Data::IsPath(words[2])) throw std::runtime_error("\"" + words[2] + "\" is no path");
        const Data atFirst = Data::FromJson(worldSeed).value()[words[1]].At(words[2]);
        if (value->Exists() && IsUnknownSetting(words[2], atFirst)) {
            throw std::runtime_error("There is no setting " + words[2]);
        }
        if (!FitsSettings(atFirst, *value)) {
            throw std::runtime_error(words[2] + " can't be " + words[3] + "; at first it is " + atFirst.Json());
        }
        Command(folder, {what, words[1], words[2], *value});
    } else if (faults.contains(what) && words.size() == 2) {
        Command(folder, {what, "", "", WholeNumber(words[1])});
        std::cout << "Only a world that was started with --development obeys this.\n";
    } else {
        throw std::runtime_error("Unknown or incomplete command; --help lists them");
    }
}

}  // namespace

int main(int count, char** texts) try {
    const Arguments arguments = Read(count, texts);
    if (arguments.options.contains("--help")) {
        std::cout << help;
        return 0;
    }
    const std::filesystem::path folder = arguments.Get("--data", "world");
    arguments.words.empty() ? Serve(folder, arguments) : Obey(folder, arguments.words);
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
