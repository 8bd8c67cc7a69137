package com.bm.tools;

/** The surface that the client draws on, and its frames. All calls but quit belong to one thread. */
public final class BMRenderer {
    private BMRenderer() {}

    /** Where the packaged files lie, and where the client may write. Comes before the first surface. */
    public static native void setFolders(String packaged, String writable);

    /** The client starts with the first surface; with a later one it draws on. Sizes are pixels. */
    public static native void surfaceCreated(int width, int height);

    /** False once the client has ended. */
    public static native boolean drawFrame();

    /** Asks the client to end; its next frame is the last one. Any thread may ask. */
    public static native void quit();

    public static native void surfaceDestroyed();
}
