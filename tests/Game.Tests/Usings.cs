global using Xunit;
global using Sixways.Protocol;
