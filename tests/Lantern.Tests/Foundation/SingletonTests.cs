/*
 * Tests the two kinds of singletons: plain ones, which live as long as the app, and components
 * found in or added to the scene. The nested classes record what Init sees or how often it runs.
 */
namespace Lantern.Tests.Foundation;

public class SingletonTests
{
    sealed class Plain : Singleton<Plain>
    {
        public Plain? SeenInside;

        /// <summary>
        /// Asks for the instance while it is being initialized. It has to be registered before
        /// Init, or this call would start creating another one.
        /// </summary>
        protected override void Init() => SeenInside = GetInstance();
    }

    sealed class InScene : SceneSingleton<InScene>
    {
        public int Inits;

        protected override void Init() => Inits++;
    }

    [Fact]
    public void Each_app_has_its_own_singletons()
    {
        Plain first;
        using (new HeadlessApp())
        {
            first = Plain.GetInstance();
            Assert.Same(first, first.SeenInside);
            Assert.Same(first, Plain.GetInstance());
        }
        using (new HeadlessApp())
            Assert.NotSame(first, Plain.GetInstance());
    }

    [Fact]
    public void Scene_singleton_is_found_even_if_hidden_and_initialized_once()
    {
        using var game = new HeadlessApp();
        var hidden = new Node("hidden") { Active = false };
        hidden.SetParent(game.Scene);
        var first = hidden.AddComponent<InScene>();

        // The search must find the component although its node is inactive. This request
        // initializes it, and activating it later must not do so again.
        Assert.Same(first, InScene.GetInstance());
        hidden.Active = true;
        var second = game.Scene.Add<InScene>();
        Assert.Equal(1, first.Inits);
        // A second component in the scene does not take over while the first one exists.
        Assert.Equal(0, second.Inits);

        first.Node.Destroy();
        second.Node.Destroy();
        Assert.False(InScene.IsInitialized);
        var made = InScene.GetInstance();
        Assert.Equal("InScene(Instance)", made.Node.Name);
        Assert.Equal(1, made.Inits);
        made.Node.Destroy();

        hidden = new Node("never shown") { Active = false };
        hidden.SetParent(game.Scene);
        hidden.AddComponent<InScene>();
        // The component was never active, yet destroying it must still clear the registered
        // instance.
        InScene.GetInstance().Node.Destroy();
        Assert.False(InScene.IsInitialized);
    }
}
