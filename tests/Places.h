#pragma once

#include <string>

// Where the tests find files. Their paths are compiled in one place, so that every checkout can share the rest.

/// A file or folder of the tree: sourceFile("sandbox/texts/").
std::string sourceFile(const std::string& name);
/// What is packed with the client.
std::string packagedFile(const std::string& name = {});
/// Where tests keep what was painted for them, for one another.
std::string paintedFile(const std::string& name);
/// The folder for pictures. There is none for a program that was built before the painter changed: it still paints as
/// it used to, which is of no use to the others.
std::string keptPictures();
