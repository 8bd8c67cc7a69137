package com.bm.tools;

/** What only a desktop needs. */
public final class Desktop {
    private Desktop() {}

    /** Pictures that have no file are painted from now on. */
    public static native void paintMissingPictures();

    /** Plays by itself and leaves a picture of each step in the folder. False when it got stuck. */
    public static native boolean playTour(String pictures);
}
