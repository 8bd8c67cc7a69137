#pragma once

/// Lets a std::unique_ptr give back what a C library has handed out: std::unique_ptr<CURL, Closer<curl_easy_cleanup>>.
template <auto function>
struct Closer {
    template <class T>
    void operator()(T* handle) const {
        function(handle);
    }
};
