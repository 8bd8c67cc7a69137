#pragma once

enum class Language { Chinese = 1, English = 2, TraditionalChinese = 3, Arabic = 4, Vietnamese = 5 };

/// Writes the texts of a language into the configuration tables. They stay there until the database is replaced.
void translateTables(Language language);
