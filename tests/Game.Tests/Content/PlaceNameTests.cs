namespace Sixways.Game.Tests.Content;

/// <summary>Whoever is sent somewhere finds the name that he has read over the screen to which the way leads.</summary>
public sealed class PlaceNameTests
{
    [Fact]
    public void AQuestCallsAPlaceByTheNameThatStandsOverIt()
    {
        using var game = new TestGame();
        game.Enter();
        var tables = PackagedTables.Shipped;
        // One word may be no name: "raise a hero", "win a story".
        var places = tables.Load<GameConfigFunction>().Root.Select(static row => (row.Id, Name: LanguageTool.GetText(row.FunctionName)))
            .Where(static place => place.Name.Contains(' ')).ToList();
        var quests = tables.Load<GameConfigMainlineTask>().Root.Select(static quest => (quest.Content, quest.FunctionId))
            .Concat(tables.Load<GameConfigDailyTask>().Root.Select(static quest => (quest.Content, quest.FunctionId)))
            .Concat(tables.Load<GameConfigAchieveWeek>().Root.Select(static goal => (goal.Content, goal.FunctionId)))
            .Where(static quest => quest.FunctionId > 0).ToList();
        Assert.NotEmpty(quests);
        var misnamed = quests.Select(static quest => (Text: LanguageTool.GetText(quest.Content), quest.FunctionId))
            .SelectMany(quest => places.Where(place => quest.Text.Contains(place.Name) && place.Name != NameOf(quest.FunctionId))
                .Select(place => $"\"{quest.Text}\" leads to {NameOf(quest.FunctionId)}"));
        Assert.Empty(misnamed);

        static string NameOf(int function) => LanguageTool.GetText(GotoFucManager.Instance.GetFunctionConfigOfId(function)!.FunctionName);
    }
}
