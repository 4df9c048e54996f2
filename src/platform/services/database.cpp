#include "platform/services/database.h"

#include <spdlog/spdlog.h>

#include "platform/services/client.h"
#include "server/sockets.h"

namespace {

const Ended noSuchPlace{Ended::Failed, "No such place"}, tooMuch{Ended::Failed, "Too large or too deep"};

void LogUnwritten(const DataNode& node, const Ended& ended) {
    // As JSON, since a player may have typed a part of the path.
    spdlog::error("{} {} is not written: {}", node.Instance(), Data(node.Path()).Json(), ended.why);
}

Data Question(const char* what, const DataNode& node) {
    Data message;
    message.Put("do", what);
    message.Put("in", node.Instance());
    message.Put("at", node.Path());
    return message;
}

std::vector<Listing::Entry> Found(const Data& answer) {
    std::vector<Listing::Entry> found;
    for (const auto& [number, entry] : answer["found"].Children()) {
        found.push_back({entry["key"].Text(), entry["is"]});
    }
    return found;
}

/// Calls `call` with every child that is not among the known ones.
template <class Call>
void ForEachNew(const Data& children, const Data& known, const Call& call) {
    for (const auto& [key, child] : children.Children()) {
        if (!known[key].Exists()) call(key, child);
    }
}

}  // namespace

DataNode Database::Open(std::string_view address) {
    DataNode root;
    if (address.starts_with("local:")) {
        root.world = "local";
        root.instance = address.substr(6);
    } else {
        const WebAddress parts = WebAddress::Parse(address);
        root.world = parts.Place();
        root.instance = parts.path;
    }
    root.valid = Data::IsKey(root.instance);
    if (!root.valid) spdlog::error("\"{}\" is no address of a database", address);
    return root;
}

DataNode DataNode::operator/(std::string_view key) const {
    DataNode child = *this;
    child.valid = valid && Data::IsKey(key);
    if (!path.empty()) child.path += '/';
    child.path += key;
    return child;
}

DataNode DataNode::At(std::string_view further) const {
    const size_t slash = further.find('/');
    const DataNode child = *this / further.substr(0, slash);
    return slash == further.npos ? child : child.At(further.substr(slash + 1));
}

// --- Writing ---

void DataNode::Set(Data value) const {
    if (!valid) return LogUnwritten(*this, noSuchPlace);
    if (!value.Fits(path)) return LogUnwritten(*this, tooMuch);
    Client::For(world).Write(instance, path, std::move(value));
}

Answer<Ended> DataNode::SetAndWait(Data value) const {
    if (!valid) return noSuchPlace;
    if (!value.Fits(path)) return tooMuch;
    return Client::For(world).WriteAndWait(instance, path, std::move(value));
}

void DataNode::DropPendingWrites() const {
    if (valid) Client::For(world).DropPendingWrites(instance);
}

// --- Reading ---

Answer<Reading> DataNode::Read() const {
    if (!valid) return Reading{noSuchPlace, {}};
    Answer<Reading> read;
    Client::For(world).Ask(Question("read", *this), [read](const Data& answer) {
        const Data& refused = answer["refused"];
        read.Give(refused.Exists() ? Reading{{Ended::Refused, refused.Text()}, {}} : Reading{{}, answer["is"]});
    });
    return read;
}

Answer<Listing> DataNode::Find(Query query) const {
    if (!valid) return Listing{noSuchPlace, {}};
    Data message = Question("find", *this);
    message.Put("by", query.by);
    message.Put("from", query.from);
    message.Put("to", query.to);
    if (query.first) message.Put("first", query.first);
    if (query.last) message.Put("last", query.last);
    if (query.start > 0) message.Put("start", query.start);
    Answer<Listing> listed;
    Client::For(world).Ask(std::move(message), [listed](const Data& answer) {
        const Data& refused = answer["refused"];
        listed.Give(refused.Exists() ? Listing{{Ended::Refused, refused.Text()}, {}} : Listing{{}, Found(answer)});
    });
    return listed;
}

// --- Agreeing ---

Answer<Ended> Database::Agree(std::vector<DataNode> places, Decide decide) {
    if (!places.empty()) return Client::For(places.front().world).Agree(std::move(places), std::move(decide));
    const std::vector<Put> puts = decide({});
    if (puts.empty()) return Ended{Ended::Cancelled, "Given up"};
    return Client::For(puts.front().at.world).Agree({}, [puts](const auto&) { return puts; });
}

// --- Listening ---

Listener DataNode::Attach(Living* owner, bool children, std::function<void(const Data& event)> hear) const {
    Listener listener;
    if (!valid) {
        spdlog::error("Cannot listen at {} {}: not a valid path", instance, Data(path).Json());
        return listener;
    }
    Data message = Question("listen", *this);
    message.Put("children", children);
    listener.world = world;
    listener.id = Client::For(world).Listen({std::move(message), owner != nullptr, owner, std::move(hear)});
    return listener;
}

Listener DataNode::OnValue(Living* owner, std::function<void(const Data&)> call, std::function<void()> missed) const {
    const auto told = std::make_shared<std::optional<Data>>();
    return Attach(owner, false, [told, call = std::move(call), missed = std::move(missed)](const Data& event) {
        const Data& value = event["is"];
        // After a broken connection the server sends the value again, even if it has not changed.
        const bool again = event["id"].Exists() && told->has_value();
        if (again && missed) return missed();
        if (again && *told == value) return;
        *told = value;
        call(value);
    });
}

Listener DataNode::OnChildren(Living* owner, ChildCall came, ChildCall went) const {
    const auto known = std::make_shared<Data>();
    return Attach(owner, true, [known, came = std::move(came), went = std::move(went)](const Data& event) {
        Data before = *known;
        if (event["id"].Exists() || event["again"].Exists()) *known = {};  // it has all children, not only changes
        for (const auto& [key, child] : event["removed"].Children()) {
            before.Put(key, child);
            known->Put(key, {});
        }
        for (const auto& [key, child] : event["added"].Children()) known->Put(key, child);
        const Data now = *known;
        if (went) ForEachNew(before, now, went);
        ForEachNew(now, before, came);
    });
}

void Listener::Detach() {
    if (id) Client::For(world).Forget(std::exchange(id, 0));
}
