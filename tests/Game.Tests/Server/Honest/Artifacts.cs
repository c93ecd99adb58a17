/*
 * Lists sample commands for wearing, strengthening, changing, raising and breaking up artifacts.
 * The console gives the artifacts, and the fields then name them by the ids 'a1', 'a2' and 'a3',
 * so a breach with one donation needs two gifts and a synthesis with two needs three.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Artifacts
{
    private const string Joss = "'heroId':70018";

    private static readonly HonestCommand[] Commands =
    [
        new(ON_ARTIFACT_LOAD_INFO) { Repeats = true },
        new(ON_ARTIFACT_STRENGTH_POINT) { Repeats = true },
        new(ON_ARTIFACT_BUY_POINT) { Repeats = true },
        new(ON_ARTIFACT_UP, $"{Joss},'uuid':'a1'", "give 40001 1"),
        new(ON_ARTIFACT_DOWN, Joss, "give 40001 1") { After = [ON_ARTIFACT_UP] },
        new(ON_ARTIFACT_STRENGTH, "'uuid':'a1','luckyNum':1,'amuletId':63001", "give 40001 1;give 14007 9;give 63001 1") { Repeats = true },
        new(ON_ARTIFACT_CHANGE, "'uuid':'a1'", "give 40007 1;give 10047 2"),
        new(ON_ARTIFACT_CHANGE_SAVE, "'uuid':'a1','save':1", "give 40007 1;give 10047 1") { After = [ON_ARTIFACT_CHANGE] },
        new(ON_ARTIFACT_QUALITY_CHANGE, "'uuid':'a1'", "give 40015 1;give 41015 50")
        {
            Arrange = player => GradeTo(player, 1), Repeats = true
        },
        new(ON_ARTIFACT_STAR, "'artifactId':'a1'", "give 40015 1;give 41015 50") { Arrange = player => GradeTo(player, 5), Repeats = true },
        new(ON_ARTIFACT_BREACH, "'uuid':'a1','donate':['a2']", "give 40007 2"),
        new(ON_ARTIFACT_SYNTHESIS, "'uuid':'a1','donate':['a2','a3']", "give 40007 3"),
        new(ON_ARTIFACT_DECOMPOSE, "'ids':['a1']", "give 40001 1"),
        new(ON_ARTIFACT_FRAGMENT_SYNTHESIS, "'artifactId':40001,'num':1", "give 41001 10"),
    ];

    /// <summary>
    /// Changes the first artifact in the list, so one must have been given before. The quality
    /// change starts from grade 1, the star from grade 5.
    /// </summary>
    private static void GradeTo(LocalServer.Player player, int grade) => player[Reliquary.Artifacts][0]["grade"] = grade;
}
