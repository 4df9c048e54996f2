// What every test needs, for test programs only.
#pragma once

#include "src/precompiled.h"

#include <deque>
#include <filesystem>
#include <future>
#include <set>
#include <thread>

#include <gtest/gtest.h>
