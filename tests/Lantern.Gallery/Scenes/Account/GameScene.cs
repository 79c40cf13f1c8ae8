using Google.Protobuf;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Gallery.Scenes.Account;

/// <summary>Base class of scenes in which the game runs without a server. They fill it with messages as if the server had sent them.</summary>
public abstract class GameScene : GalleryScene
{
    public override float PictureSeconds => 1;

    public sealed override void Build(Node canvas)
    {
        // This isn't the first start, at which the game would choose the language by itself.
        canvas.App.Preferences.SetInt("Reopen", 1);
        GameStart.StartGame();
        // There is no server, so its start never completes.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        Open();
        RequestTextDialog.GetInstance().Hide();
    }

    protected abstract void Open();

    protected static void LoadRoles()
    {
        RoleManager.GetInstance().RefreshRoleList(new RoleList
        {
            RoleSlot = 4,
            Roles = { Role(1000021, "青松", 14, 25, 19), Role(1000034, "小满", 5, 18, 12, skin: 1), Role(1000058, "月白", 3, 7, 4, pinTime: 5) },
        });
        Receive(Messages.Gems, 1260);
    }

    /// <summary>Simulates a message from the server.</summary>
    protected static void Receive<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => ProtoBuffNotifyUtils.GetInstance().Notify(message, payload);

    protected static RoleData Role(long id, string name, int job, int level, int soulPower, int skin = 0, long pinTime = 0) => new()
    {
        StateData = new RoleStateData
        {
            Id = id, Name = name, JobId = job, Level = level, UnlockLevel = soulPower, SkinIndex = skin, PinToTopTime = pinTime, MapIndex = 56
        },
    };
}
