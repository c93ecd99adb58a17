global using Google.Protobuf;
global using Sixways.Engine;
global using Sixways.Game.App;
global using Sixways.Game.Config;
global using Sixways.Game.Data;
global using Sixways.Game.Framework;
global using Sixways.Protocol;
global using Sixways.Rules;
