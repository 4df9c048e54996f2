#include "platform/services/http.h"

#include <mutex>

#include "platform/services/services.h"
#include "server/sockets.h"

namespace {

/// Pages that arrived on the network's thread.
struct Fetched {
    std::mutex mutex;
    std::vector<std::pair<int, Page>> pages;
};
const auto fetched = std::make_shared<Fetched>();

std::map<int, Answer<Page>> open;
int lastId = 0;

}  // namespace

Answer<Page> Http::Get(const std::string& address, float secondsAtMost) {
    if (Services::Offline()) return Page{};
    const int id = ++lastId;
    Network::Fetch(address, Services::Authority(), secondsAtMost,
                   [id, fetched = fetched](int status, std::string text, const std::string&) {
                       const std::lock_guard held(fetched->mutex);
                       fetched->pages.push_back({id, {status, std::move(text)}});
                   });
    return open[id];
}

void Http::DeliverAnswers() {
    std::vector<std::pair<int, Page>> pages;
    {
        const std::lock_guard held(fetched->mutex);
        pages.swap(fetched->pages);
    }
    for (const auto& [id, page] : pages) {
        const auto answer = open.extract(id);
        if (answer) answer.mapped().Give(page);
    }
}

bool Http::Busy() {
    const std::lock_guard held(fetched->mutex);
    return open.size() > fetched->pages.size();
}
