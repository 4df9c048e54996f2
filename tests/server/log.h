#pragma once

#include <memory>
#include <sstream>
#include <string>
#include <utility>

#include <spdlog/sinks/ostream_sink.h>
#include <spdlog/spdlog.h>

/// What is logged while this exists, one message a line.
class Log {
public:
    Log() {
        const auto own = std::make_shared<spdlog::logger>("", std::make_shared<spdlog::sinks::ostream_sink_mt>(text));
        own->set_pattern("%v");
        spdlog::set_default_logger(own);
    }
    ~Log() { spdlog::set_default_logger(usual); }
    /// Everything since the last call. Other threads must not log at the same time.
    std::string Take() const { return std::exchange(text, {}).str(); }

private:
    mutable std::ostringstream text;
    const std::shared_ptr<spdlog::logger> usual = spdlog::default_logger();
};
