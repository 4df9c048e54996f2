#pragma once

#include <string>

#include "platform/stage/answer.h"

struct Page {
    int status = 0;  ///< 0: nobody answered in time
    std::string text;
};

class Http {
public:
    /// Fetches a page without holding up a frame. At most 1 MB of it is read.
    static Answer<Page> Get(const std::string& address, float secondsAtMost);

    // Driven by the services.
    static void DeliverAnswers();
    static bool Busy();
};
