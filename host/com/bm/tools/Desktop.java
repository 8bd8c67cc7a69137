package com.bm.tools;

/** What only a desktop needs. */
public final class Desktop {
    private Desktop() {}

    /** Pictures that have no file are painted from now on. */
    public static native void paintMissingPictures();

    /** Plays by itself and leaves a picture of each step in the folder. False when it got stuck. */
    public static native boolean playTour(String pictures);

    /** Opens a screen by its name with the demo player, and leaves a picture in the file if there is one named. */
    public static native boolean showScreen(String name, String picture);

    /** Says on the screen what a platform's own window would say. */
    public static native void tellOfRefusedPayment();
}
