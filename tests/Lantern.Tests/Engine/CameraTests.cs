/*
 * Checks that a camera converts points both ways between screen and world, and that Camera.Main is
 * set only while its node is in the scene.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public class CameraTests
{
    /// <summary>
    /// Screen y grows downwards and world y upwards, with 60 pixels to a unit. The left edge is 540
    /// pixels from the centre, so x is 3 - 9 = -6.
    /// </summary>
    [Theory]
    [InlineData(540, 960, 3, -2)]
    [InlineData(540, 0, 3, 14)]
    [InlineData(0, 1920, -6, -18)]
    public void Camera_converts_between_screen_and_world_coordinates(float x, float y, float worldX, float worldY)
    {
        using var game = new HeadlessApp();
        var node = new Node("Camera") { LocalPosition = new Vector3(3, -2, -10) };
        var camera = node.AddComponent<Camera>();
        Assert.Null(Camera.Main);
        game.Scene.Add(node);
        Assert.Same(camera, Camera.Main);
        Assert.Equal(new Vector2(worldX, worldY), camera.FromScreen(new Vector2(x, y)));
        Assert.Equal(new Vector2(x, y), camera.ToScreen(new Vector2(worldX, worldY)));

        node.Destroy();
        Assert.Null(Camera.Main);
    }
}
