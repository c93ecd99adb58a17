global using Sixways.Game.Tests.Support;
global using Xunit;
