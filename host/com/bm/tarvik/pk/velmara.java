package com.bm.tarvik.pk;

import com.bm.tools.BMRenderer;
import com.bm.tools.BMSystemHelper;
import com.bm.tools.Desktop;
import java.io.FileDescriptor;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.PrintStream;
import java.nio.ByteBuffer;
import java.nio.channels.FileChannel;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.StandardOpenOption;
import java.nio.file.attribute.PosixFilePermission;
import java.nio.file.attribute.PosixFilePermissions;
import java.util.Map;
import java.util.Set;
import java.util.UUID;
import java.util.concurrent.ConcurrentHashMap;

/** The app's class: it runs the client and stands for the platform's accounts and payments, as a desktop can. */
public final class velmara {
    private static final Map<String, String> names = new ConcurrentHashMap<>();
    /** Names are written in all scripts, whatever the system's language. */
    private static final PrintStream console =
            new PrintStream(new FileOutputStream(FileDescriptor.out), true, StandardCharsets.UTF_8);
    private static final String RECEIPT = "paid on a desktop";
    /** Orders whose payment the client hasn't heard of. */
    private static final String PAID = "paid";
    /** Whoever knows the account can play for its owner. */
    private static final Set<PosixFilePermission> OWNER = PosixFilePermissions.fromString("rw-------");
    /** As a program's status tells it. */
    private static final int TOLD_TO_END = 143;
    private static Path data;

    private velmara() {}

    // What the client calls, on its main thread.

    static String getDeviceToken() {
        return remember("device");
    }

    static String getSharedPath() {
        return data.resolve("shared").toString();
    }

    /** Nobody has to type anything: one account lives in the data folder. */
    static void showUserLoginView() {
        deliver(() -> loginCallBack(remember("account")));
    }

    static void showLoginByFB() {
        showUserLoginView();
    }

    static void userCallLogout(String roleId, String role, String level, String serverId, String server, String one) {
        say("%s of %s logged out", role, server);
        showUserLoginView();
    }

    static void openGameBBS(String address) {
        try {
            new ProcessBuilder("xdg-open", address).inheritIO().start();
        } catch (IOException failure) {
            say("Please open %s", address);
        }
    }

    /** Payments succeed at once, unless PAYMENT in the environment says otherwise. */
    static void userSubmitPayment(String roleId, String role, String level, String serverId, String server, String one,
            String cents, String order, String goods) {
        String outcome = System.getenv().getOrDefault("PAYMENT", "");
        if (outcome.equals("refused") || outcome.equals("cancelled")) {
            say("The payment of %s cents for goods %s was %s, order %s", cents, goods, outcome, order);
            if (outcome.equals("refused")) {
                Desktop.tellOfRefusedPayment();
            }
            return;
        }
        say("%s paid %s cents for goods %s, order %s", role, cents, goods, order);
        if (outcome.equals("restart")) {
            tellLater(order);
        } else {
            deliver(() -> {
                if (outcome.equals("late")) {
                    sleep(60);
                }
                payCallBack(order, RECEIPT);
            });
        }
    }

    static void VantrelPaySuccess(String order, String price) {
        say("Order %s over %s is settled", order, price);
    }

    static void getRoleInfo(String roleId, String role, String level, String serverId, String server, String one,
            String house) {
        say("%s of the house %s entered %s at level %s", role, house, server, level);
    }

    static void getRoleCreateInfo(String roleId, String role, String level, String serverId, String server, String one,
            String house) {
        say("%s of the house %s was created on %s", role, house, server);
    }

    static void getRoleUpdata(String roleId, String role, String level, String serverId, String server, String one) {
        say("%s of %s is at level %s", role, server, level);
    }

    // What the client is told, from any thread.

    static native void loginCallBack(String tokenKey);

    static native void logoutCallBack();

    static native void payCallBack(String order, String receipt);

    static native boolean isReady();

    static native void setSpName(String name);

    /** Platforms answer later, from threads of their own. */
    private static void deliver(Runnable answer) {
        Thread thread = new Thread(answer, "platform");
        thread.setDaemon(true);
        thread.start();
    }

    private static void sleep(int seconds) {
        try {
            Thread.sleep(1000L * seconds);
        } catch (InterruptedException ignored) {
            Thread.currentThread().interrupt();
        }
    }

    /** The client hears of the payment when it runs again. */
    private static void tellLater(String order) {
        try {
            Files.writeString(data.resolve(PAID), order + "\n", StandardOpenOption.CREATE, StandardOpenOption.APPEND);
        } catch (IOException failure) {
            System.err.println("The order " + order + " is forgotten: " + failure);
        }
    }

    static void tellOfFormerPayments() {
        Path paid = data.resolve(PAID);
        if (!Files.exists(paid)) {
            return;
        }
        try {
            for (String order : new String(Files.readAllBytes(paid), StandardCharsets.UTF_8).split("\n")) {
                if (!order.isBlank()) {
                    say("Order %s was paid before", order);
                    payCallBack(order, RECEIPT);
                }
            }
            Files.delete(paid);
        } catch (IOException failure) {
            System.err.println("Payments are told again at the next start: " + failure);
        }
    }

    private static void say(String format, Object... values) {
        console.printf(format + "%n", values);
    }

    /** A name that was made up once and stays the same; where nothing can be written, as long as the program runs. */
    private static String remember(String what) {
        return names.computeIfAbsent(what, key -> {
            Path file = data.resolve(key);
            String made = UUID.randomUUID().toString();
            try {
                String kept = Files.exists(file) ? new String(Files.readAllBytes(file), StandardCharsets.UTF_8) : "";
                if (isName(kept.strip())) {
                    Files.setPosixFilePermissions(file, OWNER);
                    return kept.strip();
                }
                if (!kept.isBlank()) {
                    Path damaged = data.resolve(key + ".damaged");
                    Files.move(file, damaged, StandardCopyOption.REPLACE_EXISTING);
                    System.err.println("[Error] " + file + " is damaged, and kept as " + damaged);
                }
                keep(file, made);
            } catch (IOException failure) {
                System.err.println("[Error] " + file + " can't be kept: " + failure);
            }
            return made;
        });
    }

    private static boolean isName(String text) {
        return text.matches("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}");
    }

    /** The file is there as a whole or not at all, also when the disk is full. */
    private static void keep(Path file, String text) throws IOException {
        Path beside = file.resolveSibling(file.getFileName() + ".new");
        Files.deleteIfExists(beside);
        Set<StandardOpenOption> anew = Set.of(StandardOpenOption.CREATE_NEW, StandardOpenOption.WRITE);
        try (FileChannel channel = FileChannel.open(beside, anew, PosixFilePermissions.asFileAttribute(OWNER))) {
            ByteBuffer bytes = StandardCharsets.UTF_8.encode(text);
            while (bytes.hasRemaining()) {
                channel.write(bytes);
            }
            channel.force(true);
        }
        Files.move(beside, file, StandardCopyOption.ATOMIC_MOVE);
    }

    /**
     * Arguments: the folder of packaged files, the data folder, and the surface's width and height. With a further folder
     * the client plays by itself and leaves pictures there; with the name of a screen behind it, it only opens that one.
     * Without a folder, "", the screen stays open.
     */
    public static void main(String[] arguments) throws IOException {
        if (arguments.length < 4 || arguments.length > 6) {
            System.err.println("velmara PACKAGE DATA WIDTH HEIGHT [PICTURES [SCREEN]]");
            System.exit(2);
        }
        keepIn(arguments[1]);
        System.loadLibrary("velmara");
        endWhenAsked(Thread.currentThread());
        Desktop.paintMissingPictures();
        BMRenderer.setFolders(Path.of(arguments[0]).toAbsolutePath().toString(), data.toString());
        BMRenderer.surfaceCreated(Integer.parseInt(arguments[2]), Integer.parseInt(arguments[3]));
        tellOfFormerPayments();
        String pictures = arguments.length > 4 && !arguments[4].isEmpty() ? makeFolder(arguments[4]).toString() : "";
        boolean isFine = arguments.length > 5 ? show(arguments[5], pictures)
                : pictures.isEmpty() ? run() : Desktop.playTour(pictures);
        BMRenderer.surfaceDestroyed();
        if (!isFine) {
            System.err.println("The client got stuck");
            // All is closed already.
            Runtime.getRuntime().halt(1);
        }
    }

    private static boolean show(String screen, String pictures) {
        if (!pictures.isEmpty()) {
            return Desktop.showScreen(screen, pictures + "/" + screen + ".png");
        }
        return Desktop.showScreen(screen, "") && run();
    }

    private static boolean run() {
        while (BMRenderer.drawFrame()) {
            // The client keeps its own pace.
        }
        return true;
    }

    private static Path makeFolder(String folder) throws IOException {
        return Files.createDirectories(Path.of(folder).toAbsolutePath());
    }

    /** The folder of all that is kept. */
    static void keepIn(String folder) {
        data = Path.of(folder).toAbsolutePath();
        names.clear();
        try {
            makeFolder(folder);
        } catch (IOException failure) {
            System.err.println("Nothing will be kept: " + failure);
        }
        BMSystemHelper.setStorage(data);
    }

    /** The client ends its frame and closes its files before the machine goes. */
    private static void endWhenAsked(Thread main) {
        // The first lambda of a program would cost the start some milliseconds.
        Runtime.getRuntime().addShutdownHook(new Thread() {
            @Override
            public void run() {
                BMRenderer.quit();
                try {
                    main.join(2000);
                } catch (InterruptedException ignored) {
                    Thread.currentThread().interrupt();
                }
                if (main.isAlive()) {
                    // It is stuck in its frame, and would use what a usual end takes from it.
                    Runtime.getRuntime().halt(TOLD_TO_END);
                }
            }
        });
    }
}
