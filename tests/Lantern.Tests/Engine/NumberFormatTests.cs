/*
 * Checks that, once a HeadlessApp exists, a new thread formats numbers and dates exactly as the
 * thread of the test does.
 */
namespace Lantern.Tests.Engine;

public class NumberFormatTests
{
    [Fact]
    public void Numbers_and_dates_are_formatted_the_same_on_every_thread()
    {
        using var game = new HeadlessApp();
        static string Write() =>
            string.Format("{0:N0} {0:N} {1:P} {1:P1} {2:F} {3:g}", 1234567.891, -0.2468, 1.5f, new DateTime(2026, 3, 9, 8, 5, 0));
        string? elsewhere = null;
        var thread = new Thread(() => elsewhere = Write());
        thread.Start();
        // Without the Join, elsewhere could still be null when it is compared.
        thread.Join();
        Assert.Equal("1,234,568 1,234,567.89 -24.68% -24.7% 1.50 2026-3-9 08:05", Write());
        Assert.Equal(Write(), elsewhere);
    }
}
