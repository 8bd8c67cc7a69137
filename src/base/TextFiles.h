#pragma once

#include <string>
#include <string_view>

/// The whole packaged file of this name; empty, with an error line, when there is none.
std::string file2str(std::string_view name);
/// Writes a file below the writable path; the mode is that of the C library, such as "wt". 0, or -1 when the file can't
/// be written.
int str2file(std::string_view content, const std::string& mode, std::string_view name);
/// Deletes a file. One that can't be deleted is shown to the player: "[", the name, and the text of the failure.
void rmFileByAbsPath(std::string_view displayName, const std::string& path, std::string_view failure);
