using Lantern.Engine;
using Lantern.Engine.Window;

using var app = new App();
using var window = new GameWindow("灯影");
window.Run(app);
