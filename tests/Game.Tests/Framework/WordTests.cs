/*
 * Searches the English texts for words that the game has given up in favour of others. The
 * constructor starts the GroundFloor and then loads the table, and the single theory goes through
 * it once for each row of forbidden pattern, replacement and exception. A new row is all that a
 * new rule needs.
 */
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Framework;

/// <summary>Holds every text that a player reads to the words of docs/words.md.</summary>
public sealed class WordTests : HeadlessTest
{
    private readonly IReadOnlyList<LanguageEntity> texts;

    public WordTests()
    {
        // The start must come first, for the table is read through the data manager that it
        // prepares.
        GroundFloor.Start();
        texts = VeskDataManager.GetInstance()
            .LoadData("GameConfigLanguage_en_1", GameConfigLanguage.Parser, VeskDataManager.CONFIG_FILE_FORMAT)!.Root;
    }

    /// <param name="but">Names and turns in which the word may stand, or the keys of such texts.</param>
    [Theory]
    [InlineData("monsters?|kill(s|ed|ing)?|slain|slay", "a stray, who is sent home")]
    [InlineData("errands?", "a quest")]
    [InlineData("melt(s|ed|ing)?", "to salvage gear", "They melt by themselves")]
    [InlineData("suits?", "a set of gear")]
    [InlineData("energy", "stamina, Wanderlust or Chaos")]
    [InlineData("(?-i:gold)|jewels?", "coins and diamonds", "Crown Jewels|One of the jewels|red and gold")]
    [InlineData("badges", "guild coins; a guild has one badge")]
    [InlineData("stores?", "a shop")]
    [InlineData("dut(y|ies)", "a role in a guild")]
    [InlineData("stud(y|ies|ied|ying)", "to learn a talent", "Quick Study")]
    [InlineData("stages?", "a grade of a hero, or a level of a road", "^today_map|^help_desc_58")]
    [InlineData("chapters?", "a level of a road",
        "Team Chapters|^help_desc_45|^my_team_chapter|^cheat_|chapter (is )?missing|other chapters")]
    [InlineData("box(es)?", "a chest", "Pandora|^pandora|_67$|^server_error_message_2650|^checkpoint_box|_18000$|^item_name_18401")]
    [InlineData("anger", "rage")]
    [InlineData("ultimates?|(great(er)?|big) skills?", "a golden skill")]
    [InlineData("blades?", "physical damage, as heroes and strays have it", "both blades")]
    [InlineData("hold (a|the) signs?|signs? at (a hero's|their|your) feet", "the ring at a hero's feet")]
    [InlineData("drag(ging)? (the [a-z ]+ )?to aim", "to pull")]
    [InlineData("awaken(s|ed|ing)? (a|the|this) fate", "to activate a fate")]
    [InlineData("call(s|ed|ing)? (a|the|new|more) hero(es)?", "to summon a hero")]
    [InlineData("summon(s|ed|ing)? (a|the|wild|this) boss(es)?", "to call a boss")]
    [InlineData("heroes of (a|the|this|one|every|each|certain) camps?|(this|every|each) camp", "the land of a hero")]
    [InlineData("he|him|his|himself|she|her|hers|herself", "one for heroes, lords and bosses of either sex",
        "^(stray_goodbye|act|model_des|skill_desc|item_desc|hero_memo|lord_desc|achieve|guide|main_quest|chapter_wave|purgatory_desc"
        + "|tower_host)_[0-9]")]
    public void A_thing_has_one_word(string gone, string instead, string but = "^$")
    {
        // Word boundaries keep parts of longer words out, and case is ignored, except that
        // (?-i:gold) finds only the small letters and lets "Gold" pass. The exception is tried on
        // both text and key, and a match excuses the whole text, not just the one place. The
        // default ^$ fits only an empty string, so it excuses no text that holds the word.
        // Patterns beginning with ^ and a key's first letters excuse a group of keys.
        var others = texts.Where(text => Regex.IsMatch(text.Name, $@"\b({gone})\b", RegexOptions.IgnoreCase)
            && !Regex.IsMatch(text.Name, but, RegexOptions.IgnoreCase) && !Regex.IsMatch(text.Key, but, RegexOptions.IgnoreCase));
        // The message names the replacement and lists all offending keys with their texts, so that
        // one run shows everything there is to change.
        Assert.True(!others.Any(), $"The word is {instead}: {string.Join("; ", others.Select(text => $"{text.Key}: {text.Name}"))}");
    }
}
