/*
 * Checks how texts, numbers, times and cut strings come out for the player, through the static
 * helpers of LanguageTool, GameUtil, WQUtility, CurrencyUtility and TimeUtility. A new instance is
 * built for each test case, and its constructor starts the GroundFloor, so the texts are loaded
 * before a helper is asked. What the helpers read besides their arguments is shared state: the
 * language chosen in LanguageManager, the written data of VeskDataManager, the clock and zone of
 * ServerClock and the LANG variable. Tests that depend on such state set it first and then call
 * Init, FetchLanguage or Sync before they assert.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Framework;

public sealed class TextTests : HeadlessTest
{
    public TextTests() => GroundFloor.Start();

    /// <summary>
    /// Keys are found whatever their case. An unknown key comes back in lower case instead of
    /// failing, and a text whose placeholder {1} has no argument, since a single argument is number
    /// 0, comes back unformatted. The pattern wants a letter first and no underscore, which an
    /// untranslated key would have.
    /// </summary>
    [Fact]
    public void TheGameStartsInItsLanguage()
    {
        Assert.Equal("en", LanguageManager.GetInstance().GetLanguage());
        Assert.Equal("Please log in again.", LanguageTool.GetText("FORCE_Relogin"));
        Assert.Equal("no_such_key", LanguageTool.GetText("No_Such_Key", 1));
        Assert.Equal("{1} missing", LanguageTool.GetText("{1} missing", 1));
        Assert.Matches(@"^\p{L}[^_]+$", LanguageManager.GetInstance().GetRandomName(SuzerainType.GirlSuzerain));
    }

    /// <summary>
    /// The singular is chosen for the number 1 and for the string "1" alike, because callers pass
    /// both. 1200 also gets its thousands separator.
    /// </summary>
    [Theory]
    [InlineData(1, "1 battle left")]
    [InlineData("1", "1 battle left")]
    [InlineData(1200, "1,200 battles left")]
    public void ANumberChoosesItsWord(object number, string text) =>
        Assert.Equal(text, LanguageTool.GetText("left_chapter_wave_format", number));

    /// <summary>
    /// Four ones are passed to texts with fewer places as well; surplus arguments are ignored.
    /// </summary>
    [Theory]
    [InlineData("diamond_must_get", "Top hero within 1 draw")]
    [InlineData("diamond_make_must_get", "Top gear within 1 draw")]
    [InlineData("diamond_artifact_must_get", "Top artifact within 1 draw")]
    [InlineData("social_share_hero_dialog", "1 hero travels with me already!")]
    [InlineData("payment_too_dear", "1: 1. You have 1. The inn gives you more in 1 day. No real money is ever taken.")]
    public void TheLastOfManyIsOne(string key, string text) => Assert.Equal(text, LanguageTool.GetText(key, 1, 1, 1, 1));

    /// <summary>
    /// Rounding must not reach the ends too early. A share of .00001 is 0.001%, which two decimals
    /// would round to 0.00, so it reads 0.01; .99999 would round to 100.00 and reads 99.99. Without
    /// decimals .004 gives 1 and .996 gives 99. Exactly 0 and exactly 1 give 0 and 100.
    /// </summary>
    [Theory]
    [InlineData(1234f / 5000, 2, "24.68")]
    [InlineData(.00001f, 2, "0.01")]
    [InlineData(.99999f, 2, "99.99")]
    [InlineData(.004f, 0, "1")]
    [InlineData(.996f, 0, "99")]
    [InlineData(1f, 2, "100.00")]
    [InlineData(0f, 0, "0")]
    public void OnlyWhatIsGoneReadsNothingAndOnlyWhatIsWholeAHundred(float share, int decimals, string text) =>
        Assert.Equal(text, GameUtil.GetPercentLeft(share, decimals));

    /// <summary>
    /// Written data wins over the packaged table once Init has read it again, so the write must
    /// come first. Of two rows with one key the first counts, and the two characters \n in a name
    /// become a line break.
    /// </summary>
    [Fact]
    public void ADownloadedPartReplacesThePackagedOne()
    {
        var table = new GameConfigLanguage();
        table.Root.Add(new LanguageEntity { Key = "sure", Type = 3, Name = @"One\nTwo" });
        table.Root.Add(new LanguageEntity { Key = "sure", Type = 3, Name = "later" });
        VeskDataManager.GetInstance().WriteData("GameConfigLanguage_en_1", table, VeskDataManager.CONFIG_FILE_FORMAT);
        LanguageManager.GetInstance().Init();
        Assert.Equal("One\nTwo", LanguageTool.GetText("sure"));
    }

    /// <summary>
    /// FetchLanguage only picks a suffix from the device's language. Init then looks for the texts,
    /// finds none for _tw or _zh, and goes back to _en, which is why the suffix is checked before
    /// and after it.
    /// </summary>
    [Theory]
    [InlineData("zh_TW.UTF-8", "_tw")]
    [InlineData("zh_CN", "_zh")]
    [InlineData("de_DE.UTF-8", "_en")]
    [InlineData("C.UTF-8", "_en")]
    public void AGameWithoutAFixedLanguageTakesTheDevicesAndEnglishWhereItHasNoTexts(string device, string suffix)
    {
        var before = Environment.GetEnvironmentVariable("LANG");
        Environment.SetEnvironmentVariable("LANG", device);
        PlatformMetaData.Instance.isFixedLanguage = false;
        LanguageManager.GetInstance().FetchLanguage();
        Assert.Equal(suffix, LanguageManager.GetInstance().GetLanguageSuffix());
        LanguageManager.GetInstance().Init();
        Assert.Equal(("_en", "Please log in again."),
            (LanguageManager.GetInstance().GetLanguageSuffix(), LanguageTool.GetText("force_relogin")));
        // The variable belongs to the whole process, so its former value is put back for whatever
        // runs next.
        Environment.SetEnvironmentVariable("LANG", before);
    }

    /// <summary>
    /// "hell" and "good" are well-formed Base64, being four letters of its alphabet, so their form
    /// can't tell them from encoded text. Their bytes are no valid UTF-8, and the words must come
    /// back as they are.
    /// </summary>
    [Theory]
    [InlineData("aGVsbG8g8J+YgA==", "hello 😀")]
    [InlineData("hell", "hell")]
    [InlineData("good", "good")]
    [InlineData("Hello there!", "Hello there!")]
    public void PlainWordsAreNotTakenForEncodedOnes(string sent, string shown) => Assert.Equal(shown, WQUtility.DecodeBase64(sent));

    /// <summary>
    /// Width counts 1 for a Latin letter, 2 for a Chinese character and 4 for the emoji, so 5 holds
    /// two Chinese characters, or "a" with the emoji. With keepsTags the cut goes back to the last
    /// bracket opened within the width: 15 falls into [-] and leaves 13 characters, 10 leaves
    /// nothing. Without it tags count as plain text and may be split.
    /// </summary>
    [Theory]
    [InlineData("英雄传", 5, false, "英雄")]
    [InlineData("[ff0000]hello[-]", 10, true, "")]
    [InlineData("[ff0000]hello[-]", 10, false, "[ff0000]he")]
    [InlineData("[ff0000]hello[-]", 15, true, "[ff0000]hello")]
    [InlineData("[ff0000]hello[-]", 4, false, "[ff0")]
    [InlineData("a😀b", 4, false, "a")]
    [InlineData("a😀b", 5, false, "a😀")]
    public void CutsSplitNeitherTagsNorCharacters(string text, int width, bool keepsTags, string expected) =>
        Assert.Equal(expected, WQUtility.CutByteString(text, width, keepsTags));

    /// <summary>
    /// The key after x: is replaced by its text, and other bracketed parts only lose their
    /// brackets. A tag ends at the first closing bracket, so a second one stays as text, and blanks
    /// at both ends go.
    /// </summary>
    [Theory]
    [InlineData(" a] [x:force_relogin] [-] ", "a] Please log in again. -")]
    [InlineData("[x:force_relogin]]", "Please log in again.]")]
    public void MailsShowTheirKeysAsTexts(string body, string expected) => Assert.Equal(expected, WQUtility.CutString(body));

    /// <summary>
    /// Units begin above a million, not at it. GetAmountText cuts (1,599,999 is 1.5M) where
    /// GetCustomUnit rounds (1,999,999,999 is 2B). Halves go up, so 2.5 gives 3, and -0.2 gives 0
    /// without a sign. DamageBonus is kept in tenths of a percent, so 15 reads 1.5%, while MaxHpPer
    /// is in percent already. The last CutByteString starts at column 3 and takes 4 columns, at two
    /// a character.
    /// </summary>
    [Fact]
    public void NumbersAreShortenedAndRoundedAtTheRightPlaces() => AssertAll(
        ("1000000", GameUtil.GetCustomUnit(1_000_000)),
        ("1M", GameUtil.GetCustomUnit(1_000_001)),
        ("1,000,000", GameUtil.GetAmountText(1_000_000)),
        ("1M", GameUtil.GetAmountText(1_000_001)),
        ("1.5M", GameUtil.GetAmountText(1_599_999)),
        ("1000M", GameUtil.GetCustomUnit(1_000_000_000)),
        ("2B", GameUtil.GetCustomUnit(1_999_999_999)),
        ("100000万", GameUtil.Current_CN(999_999_999)),
        ("1.23W", GameUtil.GetNumString(12345, 2)),
        ("2W", GameUtil.GetNumString(20000, 2)),
        ("999.999k", CurrencyUtility.CutDownNum(999_999)),
        ("15.0%", GameUtil.GetAttributeValue(10, 150, 1)),
        ("15%", GameUtil.GetAttributeValue(35, 145, 0)),
        ("3", GameUtil.GetAttributeValue(AttributeType.Attack, 2.5f, 0)),
        ("0", GameUtil.GetAttributeValue(AttributeType.Attack, -0.2f, 0)),
        ("1000001", GameUtil.GetAttributeValue(AttributeType.Attack, 1_000_000.5f, 0)),
        ("12.5/S", GameUtil.GetAttributeValue(19, 12.5f, 1)),
        ("1.5% 2.4% 3.75% 15%", string.Join(' ', new[] { 15, 24, 37.5f, 150 }.Select(value =>
            GameUtil.GetAttributeAmount(AttributeType.DamageBonus, value)))),
        ("3.2%", GameUtil.GetAttributeAmount(AttributeType.MaxHpPer, 3.2f)),
        ("4.5", GameUtil.GetAttributeAmount(AttributeType.Dodge, 4.5f)),
        ("12,346", GameUtil.GetAttributeAmount(AttributeType.Attack, 12345.6f)),
        ("CritDamage", GameUtil.GetAttributeByName("critDamage").ToString()),
        ("skinNail", GameUtil.GetEquipMaterial(128).ToString()),
        ("雄传", WQUtility.CutByteString("英雄传说", 3, 4)),
        ("80FF00FF", WQUtility.ColorToHex(new Colour(0.5f, 1, 0))));

    /// <summary>
    /// The list passed in is added to, not cleared, and an empty string adds no row.
    /// </summary>
    [Fact]
    public void RowsOfNumbersAreAppended()
    {
        List<List<int>> rows = [[0]];
        GameUtil.GetGameListArrayByString(rows, "");
        GameUtil.GetGameListArrayByString(rows, "[[1,2],[3]]");
        Assert.Equal([[0], [1, 2], [3]], rows);
    }

    /// <summary>
    /// Five stars are shown at most, and each further five recolours them from the left: 7 is two
    /// of the next kind before three of the first, 11 is one red before four plain. 23 shows the
    /// same mark five times and makes the row no longer.
    /// </summary>
    [Fact]
    public void StarRowsChangeColourEveryFive() => AssertAll(
        ("hxx|hxx|hxx|", GameUtil.GetStarString(3)),
        ("xx|xx|hxx|hxx|hxx|", GameUtil.GetStarString(7)),
        ("xx|xx|xx|xx|xx|", GameUtil.GetStarString(10)),
        ("redxx|xx|xx|xx|xx|", GameUtil.GetStarString(11)),
        ("yredxx|yredxx|yredxx|yredxx|yredxx|", GameUtil.GetStarString(23)));

    [Fact]
    public void TimesReadAsPlayersExpect()
    {
        // Texts such as "ago" are measured from this moment, so the times below are offsets from
        // it: 119 seconds are still "Just now", 120 are "2m ago". An age of 10,000,000 seconds,
        // over 115 days, stops at 30d, a time still to come gives an empty text, and no time at
        // all offline reads as 1s.
        ServerClock.Sync(10_000_000);
        AssertAll(
            ("100:00:05", TimeUtility.ConvertTimeFromTimeSpan(360_005)),
            ("62:05", TimeUtility.ConvertTimeFromTimeSpan2(3725)),
            ("25h5s", TimeUtility.GetTimeHMS(90_005)),
            ("1h", TimeUtility.GetTimeSingle(5400)),
            ("1d 1h 1m 1s", TimeUtility.GetTimeText(90_061)),
            ("30d ago", TimeUtility.GetTimeShortText(0)),
            ("", TimeUtility.GetTimeShortText(10_000_090)),
            ("Just now", TimeUtility.GetTimeShortText2(10_000_000 - 119)),
            ("2m ago", TimeUtility.GetTimeShortText2(10_000_000 - 120)),
            ("Long ago", TimeUtility.GetTimeInfoText(0, 10_000_000)),
            ("Offline 1s", TimeUtility.GetTimeInfoTextOffLine(5, 5, onlyTime: true)));
    }

    [Fact]
    public void DatesAreWrittenInNumbers()
    {
        // Zone 0 fixes the hour that is expected. The end lies one second short of three days, and
        // its seconds are dropped, not rounded up to 10:00.
        const long Now = 1_796_464_800, Day = 86_400;
        ServerClock.Zone = 0;
        ServerClock.Sync(Now);
        AssertAll(
            ("2026.12.05", TimeUtility.GetDateText(Now)),
            ("12.05 10:00-12.08 09:59", TimeUtility.GetFromToString(Now, Now + 3 * Day - 1)),
            ("2d 01:00:00", TimeUtility.Countdown(2 * Day + 3600)));
    }

    [Fact]
    public void EveryItemAndHeroHasANameAndAPicture()
    {
        // A name equal to the table's own entry means that no text was found for it. For heroes
        // the pattern catches an empty name and one with an underscore, as a bare key has. Id -1
        // has no row, and each helper answers with its own word for nothing.
        Assert.All(Tables.Load<GameConfigItem>().Root, item =>
        {
            Assert.NotEqual(item.Name, GameUtil.GetItemNameById(item.Id));
            Assert.True(SpriteIndex.Has(GameUtil.GetItemIconOfId(item.Id)), item.Icon);
        });
        Assert.All(Tables.Load<GameConfigHero>().Root, hero => Assert.DoesNotMatch("^$|_", GameUtil.GetHeroName(hero.Id)));
        Assert.Equal(("", "null", "none"), (GameUtil.GetItemNameHasColor(-1), GameUtil.GetItemIconOfId(-1), GameUtil.GetHeroQuality(-1)));
    }

    /// <summary>
    /// Assert.All goes through the whole list and reports the failing pairs together, instead of
    /// stopping at the first.
    /// </summary>
    private static void AssertAll(params (string Expected, string Shown)[] cases) =>
        Assert.All(cases, pair => Assert.Equal(pair.Expected, pair.Shown));
}
