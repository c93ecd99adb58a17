global using Xunit;
global using Sixways.Engine.Tests.Support;
global using System.Numerics;
