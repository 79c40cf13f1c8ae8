using Lantern.Game.Net;
using Proto;

namespace Lantern.Bench;

/// <summary>Time of a frame in which many chat lines arrive. Doesn't include painting, which takes many times as long.</summary>
sealed class ChatLines : Benchmark
{
    const int Lines = 1000;

    public override string Meaning => $"percent of a 60th of a second that the frame of an idle battle takes in which {Lines:N0} lines of chat arrive";
    public override double Limit => 6;

    public override double Measure()
    {
        using var game = new IdleGame();
        game.Enter(4, 7, withSkills: true);
        game.Run(1000);
        MeasureFrame(game);
        // 1 ms is 6 percent of a 60th of a second.
        return Median(Enumerable.Range(0, 200).Select(_ => MeasureFrame(game) * 6));
    }

    static double MeasureFrame(IdleGame game)
    {
        for (var line = 0; line < Lines; line++)
            ServerMsgManager.GetInstance().OnServerMsg(CommonData.Of(Messages.Chat,
                new RoleChatData { RoleId = 1000 + line, ChatName = $"小满{line}", ChatMsg = $"{line}只鬼,比昨天多。" }));
        return Time(() => game.Run(1));
    }
}
