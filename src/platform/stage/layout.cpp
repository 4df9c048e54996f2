#include "platform/stage/layout.h"

#include <charconv>
#include <cstring>

#include <pugixml.hpp>

#include "platform/stage/pool.h"
#include "platform/stage/stage.h"

std::string Layout::folder = "assets/layouts";

namespace {

template <class Value>
using ByWord = std::map<std::string, Value, std::less<>>;

ByWord<Layout::Maker>& Elements() {
    static ByWord<Layout::Maker> elements;
    return elements;
}
ByWord<Layout::Maker>& Attributes() {
    static ByWord<Layout::Maker> attributes;
    return attributes;
}
ByWord<std::function<void(Object&)>>& Behaviours() {
    static ByWord<std::function<void(Object&)>> behaviours;
    return behaviours;
}

std::string_view Trim(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\n\r");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\n\r") - first + 1);
}

/// The next word before `divider`; what was taken is cut off `text`.
std::string_view TakeWord(std::string_view& text, char divider = ' ') {
    text = Trim(text);
    const auto end = text.find(divider);
    const std::string_view word = text.substr(0, end);
    text = end == text.npos ? std::string_view() : text.substr(end + 1);
    return Trim(word);
}

bool ReadNumber(std::string_view text, float& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

Layout::Element::Element(Object& object, const pugi::xml_node& node, const std::string& file)
    : object(object), node(node), file(file) {}

const char* Layout::Element::Value(const char* name) const {
    read.emplace_back(name);
    const auto attribute = node.attribute(name);
    return attribute ? attribute.value() : nullptr;
}

bool Layout::Element::Has(const char* name) const { return Value(name) != nullptr; }

std::string Layout::Element::Text(const char* name, std::string_view otherwise) const {
    const char* value = Value(name);
    return value ? value : std::string(otherwise);
}

float Layout::Element::Number(const char* name, float otherwise) const {
    const char* value = Value(name);
    float number = otherwise;
    if (value && !ReadNumber(Trim(value), number)) Fault(std::string(name) + "=\"" + value + "\" is no number");
    return number;
}

int Layout::Element::Whole(const char* name, int otherwise) const {
    return Round(Number(name, static_cast<float>(otherwise)));
}

bool Layout::Element::Flag(const char* name, bool otherwise) const {
    const char* value = Value(name);
    if (!value) return otherwise;
    const std::string_view text = value;
    if (text != "yes" && text != "no") Fault(std::string(name) + "=\"" + value + "\" is neither yes nor no");
    return text == "yes";
}

Vec2 Layout::Element::Pair(const char* name, Vec2 otherwise) const {
    const char* value = Value(name);
    if (!value) return otherwise;
    std::string_view text = value;
    Vec2 pair;
    bool sound = ReadNumber(TakeWord(text), pair.x);
    pair.y = pair.x;
    if (!Trim(text).empty()) sound = ReadNumber(Trim(text), pair.y) && sound;
    if (!sound) Fault(std::string(name) + "=\"" + value + "\" is not two numbers");
    return pair;
}

Colour Layout::Element::Tint(const char* name, Colour otherwise) const {
    const char* value = Value(name);
    if (!value) return otherwise;
    const size_t length = std::strlen(value);
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(value + (*value == '#'), value + length, number, 16);
    if (*value != '#' || (length != 7 && length != 9) || error != std::errc() || end != value + length) {
        Fault(std::string(name) + "=\"" + value + "\" is no colour such as #ffc857");
        return otherwise;
    }
    return length == 7 ? Colour::Hex(number) : Colour::Hex(number >> 8, static_cast<float>(number & 255) / 255);
}

std::vector<Vec2> Layout::Element::Points(const char* name) const {
    std::vector<Vec2> points;
    const char* value = Value(name);
    for (std::string_view text = value ? value : ""; !Trim(text).empty();) {
        std::string_view pair = TakeWord(text, ',');
        Vec2 point;
        if (!ReadNumber(TakeWord(pair), point.x) || !ReadNumber(Trim(pair), point.y)) {
            Fault(std::string(name) + "=\"" + value + "\" is no list of points");
            break;
        }
        points.push_back(point);
    }
    return points;
}

std::vector<std::string> Layout::Element::Words(const char* name, char between) const {
    std::vector<std::string> words;
    const char* value = Value(name);
    for (std::string_view text = value ? value : ""; !Trim(text).empty();) words.emplace_back(TakeWord(text, between));
    return words;
}

void Layout::Element::Fault(std::string_view what) const {
    Stage::Missing(file + ", <" + node.name() + " name=\"" + object.Name() + "\">: " + std::string(what));
}

void Layout::TeachElement(std::string_view word, Maker make) {
    Elements().insert_or_assign(std::string(word), std::move(make));
}
void Layout::TeachAttribute(std::string_view name, Maker make) {
    Attributes().insert_or_assign(std::string(name), std::move(make));
}
void Layout::TeachBehaviour(std::string_view name, std::function<void(Object&)> add) {
    Behaviours().insert_or_assign(std::string(name), std::move(add));
}

namespace {

void SetCommon(Object& object, const Layout::Element& element) {
    object.SetLocalPosition(element.Pair("at"));
    object.SetLocalTurn(element.Number("turn"));
    object.SetLocalScale(element.Pair("scale", {1, 1}));
    if (element.Has("tag")) object.SetTag(element.Text("tag"));
    if (element.Has("layer")) object.SetLayer(element.Text("layer"));
}

void AddBehaviours(Object& object, const Layout::Element& element) {
    for (const std::string& name : element.Words("does")) {
        const auto behaviour = Behaviours().find(name);
        if (behaviour != Behaviours().end()) {
            behaviour->second(object);
        } else {
            element.Fault("there is no behaviour \"" + name + "\"");
        }
    }
}

}  // namespace

void Layout::ReadTaughtAttributes(const Element& element) {
    const auto unread = [&element](const pugi::xml_attribute& attribute) {
        return std::find(element.read.begin(), element.read.end(), attribute.name()) == element.read.end();
    };
    for (const auto& attribute : element.node.attributes()) {
        const auto maker = Attributes().find(attribute.name());
        if (unread(attribute) && maker != Attributes().end()) maker->second(element);
    }
    for (const auto& attribute : element.node.attributes()) {
        if (unread(attribute)) element.Fault(std::string("unknown attribute \"") + attribute.name() + "\"");
    }
}

void Layout::Make(const pugi::xml_node& node, Object* parent, const std::string& file, Object*& last) {
    const std::string_view word = node.name();
    if (word == "use") {
        last = &Load(node.attribute("file").value(), parent);
        return;
    }
    const char* name = node.attribute("name").as_string(node.name());
    Object& object = parent ? parent->AddChild(name) : Stage::Add(name);
    last = &object;
    const Element element(object, node, file);
    SetCommon(object, element);
    const auto make = Elements().find(word);
    const bool plain = word == "object" || word == "template";
    if (make != Elements().end()) {
        make->second(element);
    } else if (!plain) {
        element.Fault("unknown element");
    }
    element.read.insert(element.read.end(), {"name", "active", "does"});
    if (word == "template") element.read.insert(element.read.end(), {"amount", "grows"});
    ReadTaughtAttributes(element);
    for (const auto& child : node.children()) {
        Object* made = nullptr;
        if (child.type() == pugi::node_element) Make(child, &object, file, made);
    }
    AddBehaviours(object, element);
    if (!element.Flag("active", word != "template")) object.SetActive(false);
    if (word == "template") Pool::Declare(object, element.Whole("amount"), element.Flag("grows", true));
}

Object& Layout::Load(std::string_view file, Object* parent) {
    const std::string name(file);
    pugi::xml_document document;
    const auto result = document.load_file((folder + "/" + name + ".xml").c_str());
    Object* last = nullptr;
    if (!result) Stage::Missing("layout \"" + name + "\": " + result.description());
    Stage::Building together;
    // A file with several things has them below one <layout>.
    const auto root = document.first_child();
    if (std::strcmp(root.name(), "layout") == 0) {
        for (const auto& node : root.children()) {
            if (node.type() == pugi::node_element) Make(node, parent, name, last);
        }
    } else if (root) {
        Make(root, parent, name, last);
    }
    return last ? *last : Stage::Add("missing");
}
