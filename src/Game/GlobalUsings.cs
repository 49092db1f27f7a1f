global using Windage.Core;
global using Windage.Core.Input;
global using Windage.Core.Messaging;
global using Windage.Core.Panels;
global using Windage.Core.Pools;
global using Windage.Core.Timing;
global using Windage.Core.Tools;
global using Windage.Engine.Scene;
