#pragma once

#include <string_view>

#include "platform/stage/object.h"

/// Copies of templates that are used again: shots, ants, pieces.
///
/// A copy belongs to its template for good, whatever its tag became meanwhile (a spider that died and turned into
/// "DeadSpider" is a spider again when it is handed out): it comes back with its template's name, tag and layer,
/// without a parent, inactive and in a new life. Place it, write its fields, then SetActive(true).
class Pool {
public:
    /// Fills the pool with `amount` copies; it grows beyond that only when `grows`.
    static void Prepare(Object& templateObject, int amount, bool grows = true);
    /// The first copy that is not in the scene, or null if all are and the pool may not grow. A copy is not handed out
    /// again before it was activated. By the template's name, as layouts declare them with `<template name="...">`.
    static Object* Take(std::string_view templateName);
    /// By the tag that the template carries; the first template that has one to give.
    static Object* TakeByTag(std::string_view tag);
    static Object* Template(std::string_view name);
    static void Clear();

private:
    friend class Layout;
    static void Declare(Object& templateObject, int amount, bool grows);
};
