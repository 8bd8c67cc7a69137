#pragma once

#include <stop_token>
#include <string>

/// Unpacks a zip or tar archive, which may be packed with gzip, into a folder. Gives the reason when it failed,
/// otherwise an empty text. Only plain files and folders whose names stay inside the folder are accepted, and only as
/// many bytes as an archive of that size can honestly hold.
std::string unpackArchive(const std::string& archive, const std::string& folder, const std::stop_token& stop);
