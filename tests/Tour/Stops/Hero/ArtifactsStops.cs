/*
 * Follows artifacts from the hero's window to the workbench, the bag and the smithy, and at last
 * into a fight. Workbench gives one spare artifact to a hero and then walks through the tabs of
 * the bench, so each picture builds on the changes before it. OnTheRoad skips all that by writing
 * the worn artifact into the server's record. The private Step is the common way to open a window
 * that needs the server's answer.
 */
using Sixways.LocalServer;

namespace Sixways.Tour;

internal static class ArtifactsStops
{
    /// <summary>
    /// The first is a hero's id, the second an artifact's; both are used on the client and in the
    /// server's records.
    /// </summary>
    private const int Joss = 70018, SpareHinge = 40015;
    private const string Bench = "ArtifactPanel", Window = "HeroDetailPanel";

    [Stop]
    private static void Workbench(TestGame game)
    {
        // The materials for all the tabs below are given at once, so a tab that asks for more
        // needs its gift added here.
        game.Enter(
            advanced: true, "level 50", "give 40001 3", "give 40101 2", "give 40007 2", "give 18602 2", "give 18603 1", "give 18605 2",
            "give 63001 2");
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoById(Joss)!);
        game.Picture("hero-without-artifact");
        Step(game, $"{Window}/artifactBtn", "artifact-choose");
        var hinge = ArtifactManager.Instance.GetArtifactList().Find(artifact => artifact.id == SpareHinge)!;
        // The artifact is put on through the manager, not by the choice window. The callback does
        // nothing, because AwaitReplies on the next line does the waiting.
        ArtifactManager.Instance.PutOn(hinge, Joss, _ => { });
        game.AwaitReplies();
        game.CloseDownTo<HeroDetailPanelCtrl>();
        game.Picture("hero-with-artifact");
        Step(game, $"{Window}/artifactBtn", "artifact-info");
        game.Player.Click($"{Bench}/tabs/forge");
        game.Picture("artifact-forge");
        game.PressAndPicture($"{Bench}/strengthBtn", "artifact-forged");
        game.Player.Click($"{Bench}/tabs/talents");
        game.Picture("artifact-talents");
        Step(game, $"{Bench}/ArtifactPageChange/changeBtn", "artifact-new-talents");
        game.Player.Click($"{Bench}/tabs/breakthrough");
        game.Settle();
        // Two entries are picked, the first and the tenth, so the list must hold at least ten.
        game.Player.Click($"{Bench}/ArtifactBreach/list/0");
        game.Player.Click($"{Bench}/ArtifactBreach/list/9");
        game.Picture("artifact-breakthrough");
        game.Player.Click($"{Bench}/tabs/fuse");
        game.Picture("artifact-fuse");
        game.Player.Click($"{Bench}/tabs/lift");
        game.Picture("artifact-amulets");
        game.Player.Click($"{Bench}/ArtifactStrengthLev/endLess/0/card");
        game.Picture("artifact-level-amulets");
        game.PressAndPicture($"{Bench}/ArtifactStrengthLev/strengthBtn", "artifact-lifted");
        game.Player.Click($"{Bench}/tabs/fate");
        game.Picture("artifact-fate-amulets");
        game.Player.Click($"{Bench}/tabs/refine");
        game.Picture("artifact-refine");
        game.Player.Click($"{Bench}/tabs/stars");
        game.Picture("artifact-stars");
        game.Player.Click($"{Bench}/tabs/info");
        game.Picture("artifact-grown");
    }

    [Stop]
    private static void BagAndSmithy(TestGame game)
    {
        game.Enter(advanced: true, "level 50");
        KnapsackController.Create(BagType.Artifact);
        game.Picture("bag-artifacts");
        Step(game, "KnapsackController/decomposeBtn", "smithy-artifacts");
    }

    /// <summary>Joss hangs his gate in the road, as only the hinge has taught him.</summary>
    [Stop]
    private static void OnTheRoad(TestGame game)
    {
        game.Enter(advanced: true, "level 50");
        game.Change(player =>
        {
            // Wearer and level are set in one go on the record itself, and Settle must follow so
            // that the rest of the player's state agrees. All of it comes before the battle is
            // entered, which takes its heroes from that state.
            var hinge = player[Reliquary.Artifacts].Find("artifactId", SpareHinge)!;
            (hinge["heroId"], hinge["level"]) = (Joss, 10);
            Reliquary.Settle(player, hinge);
        });
        // The line-up is emptied first, so that this hero fights alone and no other draws the eye
        // in the picture.
        var battle = new BattleDriver(game).Enter(110503).Empty();
        battle.Place(Joss, 3).Start();
        var joss = (AgentHero)battle.State.agentManager.agentHeroList.Find(hero => hero.id == Joss)!;
        // The run ends as soon as the special skill begins; 12 more steps of .1 let 1.2 seconds of
        // it play before the unsettled picture.
        battle.Automatic().RunUntil(() => joss.Controller.onUseSpecialSkill);
        game.App.Step(12, .1f);
        game.Picture("artifact-in-a-fight", settle: false);
    }

    /// <summary>
    /// Settles first, so that the button is in place, then clicks, and awaits the replies before
    /// the picture, which would otherwise show the window unfilled.
    /// </summary>
    private static void Step(TestGame game, string button, string picture)
    {
        game.Settle();
        game.Player.Click(button);
        game.AwaitReplies();
        game.Picture(picture);
    }
}
