package com.bm.tools;

/** What only a desktop needs. */
public final class Desktop {
    private Desktop() {}

    /** Pictures that have no file are painted from now on. */
    public static native void paintMissingPictures();
}
