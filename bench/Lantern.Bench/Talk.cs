/*
 * Compares one step of a battle after 1,000 chat messages with one after a single message. Hear
 * hands the messages directly to ServerMsgManager, without a socket, and times only the Run(1)
 * that follows, not the handing over.
 */
using Lantern.Game.Net;
using Proto;

namespace Lantern.Bench;

/// <summary>However much is said at once, the fight goes on. Painting isn't measured here, and takes many times as long.</summary>
sealed class Talk : Figure
{
    const int Lines = 1000;

    public override string Meaning => $"the frame of an idle battle in which {Lines:N0} lines of chat arrive to one in which a single line does";
    public override double Limit => 5;

    public override double Measure()
    {
        using var game = new Idle();
        game.Enter(4, 7, withSkills: true);
        game.Run(1000);
        // The result is dropped, so that the first large batch, with its first-time costs, isn't
        // part of a ratio.
        Hear(game, Lines);
        return Median(Enumerable.Range(0, 200).Select(_ =>
        {
            var one = Hear(game, 1);
            return Hear(game, Lines) / one;
        }));
    }

    static double Hear(Idle game, int lines)
    {
        for (var line = 0; line < lines; line++)
            ServerMsgManager.GetInstance().OnServerMsg(CommonData.Of(Messages.Chat, new RoleChatData { RoleId = 1000 + line, ChatName = $"小满{line}", ChatMsg = $"{lines}只鬼,比昨天多。" }));
        return Time(() => game.Run(1));
    }
}
