using System.Text;

namespace Sixways.Rules;

/// <summary>
/// Letters and signs that nobody can tell apart as the game draws them, most of them from different scripts: with these, one name could
/// pass for another. Those that an editor might turn into their twins, or show in another order, are written as numbers.
/// </summary>
internal static class Twins
{
    /// <summary>The first of each group stands for all.</summary>
    private const string Groups =
        "-\u2010\u2011 .\u2024 /∕ ;\u037E AΑА BΒВ CϹС EΕЕ HΗН IΙІӀ lӏ JЈ KΚК MΜМ NΝ OΟО PΡР QԚ SЅ TΤТ WԜ XΧХ YΥУҮ ZΖ `ˋ‵ aαа cϲс dԁ eе " +
        "gɡ hһ iıɩιі jј kĸκ oοо pρр qԛ sѕ uυ vν wԝ xχх yу ~∼\u301C £₤ ¯ˉ ´ˊ µμ ·\u0387•‧∙・ ÄӒ ÆӔ ÈЀ ËЁ ÏΪЇ ÐĐƉ ÖӦ ×⨯ ÞϷ äӓ æӕ èѐ ëё ïї " +
        "öӧ ÿӱ ĀᾹ ĂᾸ ħћ ĪῙ ĬῘ ŸΫ ƂБ ƏӘ ƐԐ ƟϴѲӨ ƩΣ ƷȜӠ ǝəә ȲῩ ȳӯ ɅΛ ɔↄ ɜз ɵө ɸφ ʙв ʜн ʹ\u0374′ ʺ″ ʻ‘ ˁˤ ˇˬ ˜῀ ͺ\u1FBE ΐ\u1FD3 ΓГ Δ∆ ΠП ΨѰ " +
        "Ω\u2126 ά\u1F71 έ\u1F73 ή\u1F75 εԑ ψѱ ό\u1F79 ϶э иᴎ мᴍ \u0485῾ \u0486᾽᾿ ҢⱧ \u0643\u06A9 " +
        "\u0649\u064A\u06CC ᴘᴩ ᵍᶢ \u2012\u2013 \u2014\u2015 …⋯ \u2329〈 " +
        "\u232A〉 ①➀ ②➁ ③➂ ④➃ ⑤➄ ⑥➅ ⑦➆ ⑧➇ ⑨➈ ⑩➉ ⓪\U0001F10B ⓿\U0001F10C ❶➊ ❷➋ ❸➌ ❹➍ ❺➎ ❻➏ ❼➐ ❽➑ ❾➒ ❿➓ ➡⮕ 。｡ 」｣ " +
        "㖈䎛 㘽㦳 㫚曶 㬵胶 㬺幐 㬻䐠 㮣槩 不\uF967 串\uF905 丹\uF95E 了\uF9BA 什\uF9FD 來\uF92D 例\uF9B5 便\uF965 僚\uF9BB 兀\uFA0C 凉\uF979 列\uF99C 利\uF9DD " +
        "刺\uF9FF 力\uF98A 勉\uFA33 勒\uF952 勞\uF92F 勤\uFA34 勵\uF97F 北\uF963 卑\uFA35 句\uF906 吏\uF9DE 呂\uF980 咽\uF99E 喇\uF90B 嗀\uFA0D 嘆\uFA37 " +
        "器\uFA38 墨\uFA3A 墫壿 壘\uF94A 奈\uF90C 尿\uF9BD 履\uF9DF 嵐\uF921 年\uF98E 弄\uF943 律\uF9D8 復\uF966 慄\uF9D9 拓\uFA02 拾\uF973 撚\uF991 " +
        "料\uF9BE 易\uF9E0 暈\uF9C5 暴\uFA06 曆\uF98B 更\uF901 李\uF9E1 林\uF9F4 栗\uF9DA 梁\uF97A 梨\uF9E2 櫓\uF931 欄\uF91D 歷\uF98C 殮\uF9A5 沈\uF972 " +
        "泌\uF968 泥\uF9E3 洛\uF915 洞\uFA05 淋\uF9F5 漏\uF94E 漢\uFA47 濾\uF984 炙\uF9FB 烈\uF99F 烙\uF916 煉\uF993 燎\uF9C0 爐\uF932 爛\uF91E 爫\uFA49 " +
        "狀\uF9FA 珞\uF917 理\uF9E4 瑩\uF9AE 略\uF976 異\uF962 盧\uF933 碑\uFA4B 磊\uF947 磻\uF964 礪\uF985 秊\uF995 糧\uF97B 老\uF934 肋\uF953 臭\uFA5C " +
        "若\uF974 落\uF918 葉\uF96E 蘆\uF935 蘭\uF91F 行\uFA08 裏\uF9E7 見\uFA0A 豈\uF900 賂\uF948 賈\uF903 路\uF937 車\uF902 輦\uF998 輻\uFA07 郞\uF92C " +
        "酪\uF919 醴\uF9B7 里\uF9E9 量\uF97E 金\uF90A 鍊\uF99B 阮\uF9C6 隆\uF9DC 隣\uF9F1 隷\uFA2F 隸\uF9B8 雷\uF949 露\uF938 靈\uF9B3 類\uF9D0 駱\uF91A " +
        "魯\uF939 鷺\uF93A \uF907\uF908 \uF914\uF95C\uF9BF \uF95F\uF9AA \uF961\uF9DB \uF96F\uF9A1 \uF996\uFA57";

    private static readonly Dictionary<Rune, Rune> firsts = Groups.Split(' ').Select(group => group.EnumerateRunes().ToList())
        .SelectMany(group => group.Skip(1).Select(letter => (letter, group[0]))).ToDictionary();

    public static Rune FirstOf(Rune letter) => firsts.GetValueOrDefault(letter, letter);
}
