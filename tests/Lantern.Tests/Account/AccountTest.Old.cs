namespace Lantern.Tests.Account;

/// <summary>Forms that stay until all tests have the new ones.</summary>
public abstract partial class AccountTest
{
    protected void OpenServer(int tcpPort, int httpPort, TimeProvider? time = null) => OpenServer();

    protected void EnterWorld(TimeProvider time) => EnterWorld();
}

public abstract class SharedTimeTest : AccountTest
{
    protected ManualTime time => Time;

    protected double WaitFor(Func<bool> isSo, double each = 1) => WaitFor(isSo, "It never came.", 17);
}
