#pragma once

#include <stop_token>
#include <string>

/// Unpacks an archive of any usual kind into a folder. Gives the reason when it failed, otherwise an empty text.
/// Only plain files and folders whose names stay inside the folder are accepted.
std::string unpackArchive(const std::string& archive, const std::string& folder, const std::stop_token& stop);
