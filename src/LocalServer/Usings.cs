global using Sixways.Protocol;
global using Sixways.Rules;
global using static BaseEntity.Types;
