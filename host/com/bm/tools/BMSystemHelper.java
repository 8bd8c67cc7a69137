package com.bm.tools;

import java.nio.file.Files;
import java.nio.file.Path;

/** What the client asks of the system itself. */
public final class BMSystemHelper {
    private static Path storage;

    private BMSystemHelper() {}

    public static void setStorage(Path folder) {
        storage = folder;
    }

    /** Empty when there is no folder that can be written. */
    public static String getAppExternalStorageDir() {
        return storage != null && Files.isWritable(storage) ? storage.toString() : "";
    }
}
