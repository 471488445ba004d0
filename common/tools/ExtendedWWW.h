#pragma once
#include "engine/net/HttpRequest.h"

namespace KivCommon {

/// A download that begins again when the server takes too long. Its time counts in frames in which it is asked.
class ExtendedWWW {
public:
    explicit ExtendedWWW(std::string url);

    float timeOut = 3;                                      ///< seconds, each time
    int maxRetries = 8;

    /// Ask once a frame.
    bool isDone();
    /// Of the finished download; "" when all is well.
    const std::string& Error() const { return error; }
    const std::string& Bytes() const { return www->Bytes(); }

private:
    void Begin();

    std::unique_ptr<HttpRequest> www;
    std::string url, error;
    double timeSpent = 0;
    int retries = 0;
};

}
