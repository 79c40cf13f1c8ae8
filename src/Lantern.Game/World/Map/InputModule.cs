using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;

namespace Lantern.Game.World;

/// <summary>Taps and drags on what another camera sees, such as the world map, in its own places.</summary>
public sealed class InputModule : SceneSingleton<InputModule>, IFrameStep
{
    Vector2 touchDownPosition;
    bool touchDown;
    event Action<Vector2>? Tapped;
    event Action<Vector2, Vector2>? Dragged;

    /// <summary>Through which the player looks.</summary>
    public Camera? worldMapCamera;

    /// <summary>Off, nothing is heard.</summary>
    public bool worldMapTouch;

    public FramePhase FramePhase => FramePhase.Work;

    /// <summary>Hears where the finger was lifted, also after a drag.</summary>
    public void AddListener(Action<Vector2> listener) => Tapped += listener;

    public void RemoveListener(Action<Vector2> listener) => Tapped -= listener;

    /// <summary>Hears where the finger is, and how far the camera has to move for the land to follow it.</summary>
    public void AddDragListener(Action<Vector2, Vector2> listener) => Dragged += listener;

    public void RemoveDragListener(Action<Vector2, Vector2> listener) => Dragged -= listener;

    public void FrameStep()
    {
        if (App.Pointer.IsHeldByInterface || !worldMapTouch || worldMapCamera is not { IsDestroyed: false } camera)
        {
            touchDown = false;
            return;
        }
        var input = App.Input;
        if (input.WasPressed)
            (touchDown, touchDownPosition) = (true, camera.FromScreen(input.Pointer));
        if (touchDown)
            Drag(camera, input.Pointer);
        if (!input.WasReleased)
            return;
        touchDown = false;
        App.Notify(Tapped, camera.FromScreen(input.Pointer));
    }

    /// <summary>Whoever hears of it has moved the camera by now, so the place under the finger is read anew.</summary>
    void Drag(Camera camera, Vector2 pointer)
    {
        var place = camera.FromScreen(pointer);
        App.Notify(Dragged, place, touchDownPosition - place);
        touchDownPosition = camera.FromScreen(pointer);
    }
}
