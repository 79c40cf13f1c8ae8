/*
 * Measures how long the local server takes for requests while its market is full. The outer
 * Measure creates a world in a temporary folder. The inner one registers a caller with a new role,
 * lets a computer player offer thousands of things and then times four kinds of work. Requests go
 * straight to the handlers in World.Routes, without a network. The slowest kind decides the
 * result.
 */
using Google.Protobuf;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.LocalServer.State;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Lantern.Rules.Market;
using Proto;

namespace Lantern.Bench;

/// <summary>Time that the server takes with a large number of offers on the market.</summary>
sealed class FullMarket : Benchmark
{
    const int Offers = 10_000, Rounds = 100;

    public override string Meaning => $"percent of 5 ms that the slowest of a beat, a page, a search and a count takes on average with {Offers:N0} things on sale";
    public override double Limit => 60;

    public override double Measure()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            // Rethrows errors of the world, so that a failing handler can't pass for a fast one.
            // The world is disposed at the end of the try block, before its folder is deleted.
            using var world = new World(folder, TimeProvider.System, 1, static error => throw error);
            // 1 ms is 20 percent of 5 ms.
            return Measure(world) * 20;
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    static double Measure(World world)
    {
        // Stands in until the first call of Serve has created an account and a role. The lambda
        // then replaces this variable, and the local Serve below uses the new caller.
        var caller = Caller.Nobody;
        world.Serve(caller, session =>
        {
            var account = session.NewId();
            caller = new(account, 1, NewRole.CreateEmpty(session, "灯", session.Data.jobTemplates.First(), MapNodeTemplate.StartVillage, account));
            session.Get<Account>(account).Roles.Add(caller.RoleId);
            return null;
        }, isForAnyone: true);
        Serve(static session =>
        {
            var items = DataTemplate.Shipped.equipmentTemplates.Concat(DataTemplate.Shipped.itemTemplates).Where(TradeRules.IsTradable).ToList();
            var seller = session.For(ComputerPlayers.All(session)[0]);
            // Goes through the tradable things again and again until the number of offers is
            // reached. The argument i % 7 - 3 runs from -3 to 3, so offers of the same thing can
            // differ in it.
            for (var i = 0; i < Offers; i++)
                Stalls.Offer(seller, items[i % items.Count], seller.Make(items[i % items.Count]), items[i % items.Count].soulStoneTradeBand ? 1 : 0, i % 7 - 3,
                    seller.Now, TimeSpan.FromHours(9));
        });
        var sword = DataTemplate.Shipped.equipmentTemplates.First();
        // Each sample runs an action 100 times, because a single run may be too short to time. The
        // median of 25 samples, divided by 100, is the average for one run. 200 ms for a sample
        // are thus 2 ms for a run, or 40 percent.
        return ((Action[])[
            () => { foreach (var handler in world.Routes.TickHandlers) Serve(session => handler(session.For(caller.RoleId))); },
            () => Query(Messages.GoodsByKind, new Int32Array2Data { Values = { 200, 0 } }),
            () => Query(Messages.ExchangeSearch, new Int32Array2Data { Values = { sword.index.Value, 0, 0, 0, 0 } }),
            () => Query(Messages.ProductNumbers, new ProductNumbers { ProductNumberValues = { new ProductNumberValue { ItemIndex = sword.index.Value } } }),
        ]).Max(static action => Median(Enumerable.Range(0, 25).Select(_ => Time(() =>
        {
            for (var i = 0; i < Rounds; i++)
                action();
        }))) / Rounds);

        void Serve(Action<Session> action) => world.Serve(caller, session =>
        {
            action(session);
            return null;
        }, isForAnyone: true);

        // Packs the request into bytes as a handler expects it, so that the time includes packing.
        // A message without a handler ends the benchmark with an exception.
        void Query(MessageKind message, IMessage request) => Serve(session => world.Routes.Find(message.Code)!(session, request.ToByteString()));
    }
}
