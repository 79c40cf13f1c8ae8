/*
 * Opens views shortly before midnight, lets the clock run past it and checks that they refresh
 * without being reopened. SkipToEvening moves the time to 20 seconds before midnight, and running
 * 30 seconds then ends about 10 seconds into the new day. The first test goes through the table of
 * views and uses up the daily attempts before each one, so that the evening text shows none left.
 * The second claims a daily gift on either side of midnight in one open dialog.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Hud;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Tests.Account;

namespace Lantern.Tests.Hud;

/// <summary>Tests that open views change to the new day when the game runs past midnight.</summary>
public sealed class NewDayTests : AccountTest
{
    /// <summary>Names of the daily attempts, and how many there are per day.</summary>
    static readonly (string What, int Times)[] attempts = [("dungeon 1", 3), ("raid", 2), ("job arena", 5), ("guild hunt", 2)];

    /// <summary>Views, each with a text that it shows in the evening and the one that replaces it at midnight.</summary>
    static readonly (Func<BaseView> Show, string Yesterday, string Today)[] views =
    [
        (Show<DungeonListDialog>, "<color=#f33>0</color>/3", "3/3"),
        (static () =>
        {
            // This view needs a template to show. The one with index 1 belongs to the attempts
            // counted as "dungeon 1".
            View<DungeonDialog>().Show(DataTemplate.Shipped.dungeonTemplates[1]!);
            return View<DungeonDialog>();
        }, "剩余次数:0", "剩余次数:3"),
        (Show<RaidBossListDialog>, "剩余挑战次数:0/2", "剩余挑战次数:2/2"),
        (Show<ArenaSingleDialog>, "剩余次数:<color=#f33>0</color>", "剩余次数:5"),
        (Show<GuildHunterBossDialog>, "免费次数:0", "免费次数:2"),
        (Show<GuildDungeonDialog>, "等待开启", "未开始"),
    ];

    [Fact]
    public void Open_views_change_to_the_new_day_at_midnight()
    {
        EnterWorld();
        RunOnServer(static session =>
        {
            // The arena and guild views need a hero with the required level and a guild, so both
            // are arranged on the server first.
            session.Role.StateData.UnlockLevel = ArenaRules.MinArenaSoulLevel;
            Guilds.AddMember(session, Guilds.All(session)[^1]);
        });
        foreach (var (show, yesterday, today) in views)
        {
            // Each view gets a midnight of its own. From 00:00:10, where the previous round ended,
            // this advances 23 hours, 59 minutes and 30 seconds.
            SkipToEvening();
            RunOnServer(static session =>
            {
                // Attempts are renewed at midnight, so they are used up again in each round, and
                // before the view opens. Counting from what is already used keeps the loop within
                // the daily limit.
                foreach (var (what, times) in attempts)
                    while (Attempts.Used(session, what) < times)
                        Attempts.Use(session, what, times);
            });
            var view = show();
            See(yesterday);
            RunBoth(30);
            See(today);
            // The old text must be gone, not merely joined by the new one.
            Assert.DoesNotContain(Texts, text => text.Contains(yesterday));
            view.Hide();
        }
    }

    [Fact]
    public void Next_daily_gift_can_be_claimed_in_the_open_dialog_after_midnight()
    {
        EnterWorld();
        SkipToEvening();
        Open<DailyLoginBonusDialog>();
        See("DAY1");
        for (var day = 1; day <= 2; day++)
        {
            // The first click claims the gift on the evening of day one, the second about 10
            // seconds after midnight. Hence the claimed gifts number 1 and then 2.
            Click("领取");
            RunBoth(30);
            Assert.Equal(day, DailyLoginBonusManager.GetInstance().days.Count(static gift => gift.Status == DailyBonusStatus.Claimed));
        }
    }

    /// <summary>
    /// Returns the view as BaseView, so that the method fits the table's Show delegate for any view
    /// type.
    /// </summary>
    static BaseView Show<T>() where T : BaseView, new()
    {
        Open<T>();
        return View<T>();
    }

    /// <summary>Advances the time to 20 seconds before midnight.</summary>
    void SkipToEvening() => Time.Advance(Time.Now.Date.AddDays(1) - Time.Now.DateTime - TimeSpan.FromSeconds(20));
}
