#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/stage/colour.h"
#include "platform/stage/object.h"

namespace pugi {
class xml_node;
}

/// Makes objects from layout files: every element becomes an object, its children the objects below it.
///
///     <panel name="BuildWindow" size="900 560" picture="ui/paper">
///       <text name="title" at="0 230" says="upgrade"/>
///     </panel>
///
/// All elements know `name`, `at="x y"`, `turn`, `scale` (one number or two), `tag`, `layer`, `active="no"` and
/// `does="QueenAnt Breeds"` (behaviours by name). `<object>` has only these; `<use file="panels/build"/>` puts another
/// file in its place; `<template>` is an object that stays inactive and is copied by pools. Physics, pictures and
/// widgets add their own elements and attributes. An unknown element or attribute, a broken number or an unknown
/// behaviour is a fault of the scene: one message lists all of them.
class Layout {
public:
    /// Reads the attributes of one element. Those that are never read are reported as unknown.
    class Element {
    public:
        Object& object;

        bool Has(const char* name) const;
        std::string Text(const char* name, std::string_view otherwise = {}) const;
        float Number(const char* name, float otherwise = 0) const;
        int Whole(const char* name, int otherwise = 0) const;
        /// "yes" or "no"
        bool Flag(const char* name, bool otherwise = false) const;
        /// "x y"; a single number counts for both
        Vec2 Pair(const char* name, Vec2 otherwise = {}) const;
        /// "#rrggbb" or "#rrggbbaa"
        Colour Tint(const char* name, Colour otherwise = {}) const;
        /// "x y, x y, ..."
        std::vector<Vec2> Points(const char* name) const;
        /// "left top", or "spider,beetle" with a comma between them
        std::vector<std::string> Words(const char* name, char between = ' ') const;
        /// Reports a fault with the place in the file.
        void Fault(std::string_view what) const;

    private:
        friend class Layout;
        Element(Object& object, const pugi::xml_node& node, const std::string& file);
        const pugi::xml_node& node;
        const std::string& file;
        mutable std::vector<std::string> read;
        const char* Value(const char* name) const;
    };

    using Maker = std::function<void(const Element&)>;
    /// Registers the element `<word .../>`: `make` gives its object the components that it needs.
    static void TeachElement(std::string_view word, Maker make);
    /// Registers an attribute for all elements: `circle="2.2"`. `make` is called only for elements that have it.
    static void TeachAttribute(std::string_view name, Maker make);

    /// Puts the objects of `assets/layouts/FILE.xml` below `parent` (or at top level) and returns the last one.
    static Object& Load(std::string_view file, Object* parent = nullptr);
    /// Where the files lie; set by the main program and by tests.
    static std::string folder;

private:
    friend class Behaviour;
    static void TeachBehaviour(std::string_view name, std::function<void(Object&)> add);
    /// Reads the attributes that the element's own maker has not read; those that are not registered are faults.
    static void ReadTaughtAttributes(const Element& element);
    static void Make(const pugi::xml_node& node, Object* parent, const std::string& file, Object*& last);
};

/// Lets layouts name a component: `static const Behaviour known("QueenAnt", Behaviour::Adds<QueenAnt>);` in its source.
class Behaviour {
public:
    Behaviour(std::string_view name, void (*add)(Object&)) { Layout::TeachBehaviour(name, add); }
    template <class T>
    static void Adds(Object& object) {
        object.Add<T>();
    }
};
