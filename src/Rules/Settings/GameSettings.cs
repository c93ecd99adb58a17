namespace Sixways.Rules;

/// <summary>
/// The global settings, typed and read once from the value table; each room has its own file of them. A setting that names
/// <paramref name="before"/> keeps the value of the load before this one when the table lacks its key.
/// </summary>
public partial class GameSettings(SettingValues values, GameSettings? before = null)
{
    private const string BuiltInQualities =
        """[{"quality":0,"icon":"tj_None"},{"quality":6,"icon":"tj_Sss"},{"quality":5,"icon":"tj_Ss"},{"quality":4,"icon":"tj_S"},""" +
        """{"quality":3,"icon":"tj_A"},{"quality":2,"icon":"tj_B"},{"quality":1,"icon":"tj_C"}]""";

    public GameSettings(TableSource tables) : this(new SettingValues(tables.Find<GameConfigValues>()))
    {
    }

    protected void ResetSwitches()
    {
        artifactSwitch = chaosStorySwitch = pandoraBoxSwitch = heroShardExchangeSwitch = 1;
        heroQualitySelect = BuiltInQualities;
    }
}
