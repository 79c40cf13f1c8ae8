using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Audio;
using SkiaSharp;

namespace Lantern.Game.Foundation.Screens;

/// <summary>The curtain in front of the stage. It closes, the stage changes behind it, and it opens again.</summary>
public sealed class UiSwitchScene : SerializedSceneSingleton<UiSwitchScene>
{
    static readonly Color shadow = Color.FromHex("#1E0D0B");
    static readonly Sprite glow = new("glow", 256, 256, PaintGlow);

    const float CloseSeconds = 0.3f;

    /// <summary>The halves of the curtain close, two shadow puppets appear in a light, and the curtain opens. Times are in seconds.</summary>
    static readonly AnimationClip animation = new AnimationClip(0.95f)
        .Move("Left", Open(0), Closed(CloseSeconds), Closed(0.6f), Open(0.95f))
        .Move("Right", Open(0), Closed(CloseSeconds), Closed(0.6f), Open(0.95f))
        .Move("Light", Dark(0), Dark(0.15f), new PoseKey(0.32f), new PoseKey(0.6f), Dark(0.75f))
        // Building a stage can take a long frame, so the curtain stays closed a little longer.
        .CallAt<UiSwitchScene>(0.32f, static curtain => curtain.OnHideDone())
        .CallAt<UiSwitchScene>(0.95f, static curtain => curtain.OnVisibleDone());

    ClipPlayer player = null!;
    Action? onClosed;

    protected override Node DefaultParent => UiRoot.GetInstance().Curtain;

    /// <summary>
    /// Closes the curtain, runs the callback, and opens the curtain again. A newer callback replaces one that hasn't run yet. A curtain that is already moving
    /// closes from where it is.
    /// </summary>
    public void StartAnimation(Action? callback)
    {
        var closedShare = player.Node.Active ? player.Node.Find("Left")!.Pose.Scale.X : 0;
        player.Node.Active = true;
        AudioManager.GetInstance().PlayOnce(SoundNumber.Curtain);
        onClosed = callback;
        // The inverse of Ease.Out, with which the halves close.
        player.Play(animation, CloseSeconds * (1 - MathF.Cbrt(1 - closedShare)));
    }

    /// <summary>Removes the curtain at once. A callback that hasn't run yet is cancelled.</summary>
    public void ForceHide()
    {
        onClosed = null;
        OnVisibleDone();
    }

    /// <summary>Runs the callback at the start of the next frame. If it ran now, lists that it changes would be drawn once with their old rows.</summary>
    void OnHideDone()
    {
        var callback = onClosed;
        App.MainThread.Post(() =>
        {
            if (callback == onClosed)
                callback?.Invoke();
        });
    }

    void OnVisibleDone() => player.Node.Active = false;

    protected override Node Build()
    {
        var curtain = Layer(
            Half("Left", 0),
            Half("Right", 1),
            Layer(
                Shine(930, Theme.Amber.WithAlpha(0.7f)), Shine(620, Theme.Paper.WithAlpha(0.55f)),
                Puppet("bowman", -150, 1), Puppet("sea-dragon", 150, -1)).Stretch().Named("Light")).Stretch();
        player = curtain.Node.AddComponent<ClipPlayer>();
        return Layer(curtain.Hidden()).Stretch();
    }

    /// <summary>Creates one half of the curtain: the left one if <paramref name="side"/> is 0, the right one if it is 1.</summary>
    static Node Half(string name, int side)
    {
        var half = Layer().Stretch().Named(name);
        half.AnchorMin = new Vector2(side * 0.5f, 0);
        half.AnchorMax = new Vector2(side * 0.5f + 0.5f, 1);
        half.Pivot = new Vector2(side, 0.5f);
        half.Node.AddComponent<CurtainCloth>();
        return half;
    }

    static Image Shine(float size, Color color)
    {
        var image = Icon("", size, color).Pin(0.5f, 0.5f);
        image.Sprite = glow;
        return image;
    }

    /// <summary>Creates a shadow puppet. A <paramref name="direction"/> of -1 mirrors it.</summary>
    static Image Puppet(string icon, float x, float direction)
    {
        var puppet = Icon(icon, 250, shadow).Pin(0.5f, 0.5f, x);
        puppet.Node.Scale = new Vector2(direction, 1);
        return puppet;
    }

    static PoseKey Open(float time) => new(time) { Scale = new Vector2(0, 1) };

    static PoseKey Closed(float time) => new(time, Ease.Out);

    static PoseKey Dark(float time) => new(time) { Tint = Color.White.WithAlpha(0) };

    static void PaintGlow(SKCanvas canvas)
    {
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(128, 128), 128, [SKColors.White, SKColors.White.WithAlpha(110), SKColors.White.WithAlpha(0)], [0, 0.35f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, 256, 256, paint);
    }
}
