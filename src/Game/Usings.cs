global using Google.Protobuf;
global using Sixways.Protocol;
