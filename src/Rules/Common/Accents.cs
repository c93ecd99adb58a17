using System.Text;

namespace Sixways.Rules;

/// <summary>
/// Some keyboards and files write an accent as a letter of its own behind the one that wears it. One sees the same, and it is the same:
/// here the two become one. The runtime knows how only with the libraries of the system's languages, which the game does without.
/// </summary>
internal static class Accents
{
    private const char
        FirstSyllable = '\uAC00', LastSyllable = '\uD7A3', FirstLead = '\u1100', LastLead = '\u1112',
        FirstVowel = '\u1161', LastVowel = '\u1175',
        BeforeTails = '\u11A7', LastTail = '\u11C2';

    private const int Tails = LastTail - BeforeTails + 1, Vowels = LastVowel - FirstVowel + 1;

    /// <summary>By accent: each letter, and behind it what both make.</summary>
    private static readonly Dictionary<char, string> pairs = new()
    {
        ['\u0300'] = "AÀEÈIÌNǸOÒUÙWẀYỲaàeèiìnǹoòuùwẁyỳÂẦÊỀÔỒÜǛâầêềôồüǜĂẰăằƠỜơờƯỪưừЕЀИЍеѐиѝ",
        ['\u0301'] =
            "AÁCĆEÉGǴIÍLĹNŃOÓRŔSŚUÚWẂYÝZŹaácćeégǵiílĺnńoórŕsśuúwẃyýzźÂẤÊẾÔỐÜǗâấêếôốüǘĂẮăắƠỚơớƯỨưứΑΆΕΈΗΉΙΊΟΌΥΎΩΏαάεέηήιίοόυύωώϊΐϋΰ" +
            "ГЃКЌгѓкќ",
        ['\u0302'] = "AÂCĈEÊGĜHĤIÎJĴOÔSŜUÛWŴYŶaâcĉeêgĝhĥiîjĵoôsŝuûwŵyŷẠẬạậẸỆẹệỌỘọộ",
        ['\u0303'] = "AÃEẼIĨNÑOÕUŨYỸaãeẽiĩnñoõuũyỹÂẪÊỄÔỖâẫêễôỗĂẴăẵƠỠơỡƯỮưữ",
        ['\u0304'] = "AĀEĒIĪOŌUŪaāeēiīoōuūÜǕüǖИӢУӮиӣуӯ",
        ['\u0306'] = "AĂEĔGĞIĬOŎUŬaăeĕgğiĭoŏuŭАӐЕӖЖӁИЙУЎаӑеӗжӂийуўẠẶạặ",
        ['\u0307'] = "CĊEĖGĠIİZŻcċeėgġzż",
        ['\u0308'] = "AÄEËIÏOÖUÜWẄYŸaäeëiïoöuüwẅyÿΙΪΥΫιϊυϋІЇАӒЕЁЖӜЗӞИӤОӦУӰЧӴЫӸЭӬаӓеёжӝзӟиӥоӧуӱчӵыӹэӭіїӘӚәӛӨӪөӫ",
        ['\u0309'] = "AẢEẺIỈOỎUỦYỶaảeẻiỉoỏuủyỷÂẨÊỂÔỔâẩêểôổĂẲăẳƠỞơởƯỬưử",
        ['\u030A'] = "AÅUŮaåuů",
        ['\u030B'] = "OŐUŰoőuűУӲуӳ",
        ['\u030C'] = "AǍCČDĎEĚGǦIǏKǨLĽNŇOǑRŘSŠTŤUǓZŽaǎcčdďeěgǧiǐkǩlľnňoǒrřsštťuǔzžÜǙüǚ",
        ['\u031B'] = "OƠUƯoơuưÒỜÓỚÕỠÙỪÚỨòờóớõỡùừúứŨỮũữỌỢọợỎỞỏởỤỰụựỦỬủử",
        ['\u0323'] = "AẠEẸIỊOỌUỤYỴaạeẹiịoọuụyỵÂẬÊỆÔỘâậêệôộĂẶăặƠỢơợƯỰưự",
        ['\u0326'] = "SȘTȚsștț",
        ['\u0327'] = "CÇGĢKĶLĻNŅRŖSŞTŢcçgģkķlļnņrŗsştţ",
        ['\u0328'] = "AĄEĘIĮUŲaąeęiįuų",
        ['\u3099'] = "うゔかがきぎくぐけげこごさざしじすずせぜそぞただちぢつづてでとどはばひびふぶへべほぼゝゞウヴカガキギクグケゲコゴサザシジスズセゼソゾタダチヂツヅテデトドハバヒビフブヘベホボワヷヰヸヱヹヲヺヽヾ",
        ['\u309A'] = "はぱひぴふぷへぺほぽハパヒピフプヘペホポ",
    };

    private static readonly Dictionary<(char Letter, char Accent), char> joined = pairs
        .SelectMany(accent => accent.Value.Chunk(2).Select(pair => ((pair[0], accent.Key), pair[1]))).ToDictionary();

    public static string Join(string text)
    {
        var result = new StringBuilder(text.Length);
        foreach (var unit in text)
        {
            if (result.Length > 0 && Join(result[^1], unit) is { } one)
                result[^1] = one;
            else
                result.Append(unit);
        }
        return result.ToString();
    }

    private static char? Join(char letter, char accent) =>
        joined.TryGetValue((letter, accent), out var one) ? one : JoinKorean(letter, accent);

    /// <summary>A syllable is a lead and a vowel, and perhaps a tail.</summary>
    private static char? JoinKorean(char first, char second) => (first, second) switch
    {
        (>= FirstLead and <= LastLead, >= FirstVowel and <= LastVowel) =>
            (char)(FirstSyllable + ((first - FirstLead) * Vowels + second - FirstVowel) * Tails),
        (>= FirstSyllable and <= LastSyllable, > BeforeTails and <= LastTail) when (first - FirstSyllable) % Tails == 0 =>
            (char)(first + second - BeforeTails),
        _ => null,
    };
}
