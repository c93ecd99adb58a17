/*
 * Lists sample commands for learning and resetting the rules and skills of a code, with console
 * gifts to pay for them.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Codes
{
    private const string Rule = "'daduruCodeId':1,'attrId':101", Skill = "'daduruCodeId':1,'skillId':11";
    private const string Ink = "give 64001 50;give 10003 9000000";

    private static readonly HonestCommand[] Commands =
    [
        new(ON_ACTIVE_OR_UPGRADE_CODE_ATTR, Rule, Ink) { Repeats = true },
        new(ON_ACTIVE_OR_UPGRADE_CODE_SKILL, Skill, Ink) { Arrange = LearnAll },
        new(ON_DADURU_CODE_RESET_SKILL, Skill, Ink) { Arrange = LearnAll, After = [ON_ACTIVE_OR_UPGRADE_CODE_SKILL] },
        new(ON_DADURU_CODE_RESET, "'daduruCodeId':1", Ink) { After = [ON_ACTIVE_OR_UPGRADE_CODE_ATTR] },
    ];

    /// <summary>
    /// Adds a record for code 1 with 30 points only if there is none. Running again after a skill
    /// was learned therefore neither doubles the record nor wipes the skill.
    /// </summary>
    private static void LearnAll(LocalServer.Player player)
    {
        if (player[LocalServer.Codes.Records].GetLength() == 0)
            player[LocalServer.Codes.Records]
                .Add(JsonValue.Parse("""{"id":1,"codePoint":30,"resetCdTime":0,"activatedAttrs":[],"skillInfo":[]}"""));
    }
}
