#pragma once

#include <memory>
#include <vector>

/// The records of a list are shared: a creature that moves from the army to the storage stays the same record,
/// and code that waits for the server's answer can hold on to one.
template <class Record>
using ListOf = std::vector<std::shared_ptr<Record>>;
