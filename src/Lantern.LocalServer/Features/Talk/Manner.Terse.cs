namespace Lantern.LocalServer.Features.Talk;

sealed partial class Manner
{
    /// <summary>Lines of a hero who uses as few words as possible.</summary>
    static readonly Manner terse = new(110)
    {
        [Occasion.SeeksParty] =
        [
            "{0}。{1}级。缺人?",
            "找队伍。{0},{1}级。不聊天。",
            "{0}。{1}级。能打。",
            "一个{0}。{1}级。带走。",
        ],
        [Occasion.SeeksMembers] =
        [
            "{0}。有位子。",
            "公会。{0}。安静。",
        ],
        [Occasion.Forged] =
        [
            "{0}+{1}。嗯。",
            "+{1}。{0}没碎。意外。",
            "{0}。叮。+{1}。",
        ],
        [Occasion.Broke] =
        [
            "{0}。没了。",
            "{0}。现在有很多块。",
            "咔。{0}。",
        ],
        [Occasion.Found] =
        [
            "{1}。里面{0}。行。",
            "{0}。别问。",
            "{1}不空。{0}。",
        ],
        [Occasion.LevelledUp] =
        [
            "{0}级。",
            "{0}。数字大了一点,人没变。",
            "又一级。{0}。",
        ],
        [Occasion.Victory] =
        [
            "{1}。{0}。结束了。",
            "{0}话太多。现在安静了。",
            "{1}。{0},减一。",
            "见过{0}了。在{1}。它没见到我。",
        ],
        [Occasion.Sells] =
        [
            "{0}。交易行。付钱,带走。",
            "卖。{0}。",
        ],
        [Occasion.NewPlayer] =
        [
            "{0}。新的。好。",
            "{0},灯别灭。就这一条。",
        ],
        [Occasion.NewLevel] =
        [
            "{0}。{1}级。点头。",
            "{1}级。不错,{0}。",
            "看见了,{0}。{1}。继续。",
        ],
        [Occasion.NewPlace] =
        [
            "{1}。{0},看脚下。",
            "{0}到{1}了。早晚的事。",
        ],
        [Occasion.NewItem] =
        [
            "{1}。{0}。嗯,可以。",
            "{0},{1}藏好。",
        ],
        [Occasion.NewForge] =
        [
            "{1}+{2}。{0}。可以。",
            "{0}敲了。没碎。{1}+{2}。",
        ],
        [Occasion.Greeting] =
        [
            "{0}。",
            "嗯,{0}。",
            "{0}好。说完了。",
        ],
        [Occasion.Mentioned] =
        [
            "在。",
            "{0}。说。",
        ],
        [Occasion.Thanked] = ["不必。"],
        [Occasion.Bye] = ["走好。"],
        [Occasion.Leaves] = ["我走了。"],
        [Occasion.WouldJoin] = ["行。邀请。"],
        [Occasion.WouldNotJoin] = ["不行。这回。"],
        [Occasion.Whereabouts] =
        [
            "{0}。{1}级。够了?",
            "{1}级。在{0}。完。",
        ],
        [Occasion.SmallTalk] =
        [
            "嗯。",
            "知道了。",
            "……有道理。",
            "嗯。继续。",
            "听见了。",
            "话多。不讨厌。",
        ],
        [Occasion.OtherQuestion] =
        [
            "不知道。{0}适合你。",
            "少问。多打。{0}。",
        ],
    };
}
