/** A program that does nothing but say that it runs. */
final class Empty {
    private Empty() {}

    public static void main(String[] arguments) {
        System.out.println("runs");
    }
}
