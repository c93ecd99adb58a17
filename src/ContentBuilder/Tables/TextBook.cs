using Sixways.Protocol;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Every text of the game by its key in lower case: those of the text files, then those in table rows.</summary>
internal sealed class TextBook
{
    /// <summary>Types 0 to 2 would make a text a part of random lord names.</summary>
    private const int OrdinaryText = 9;

    private readonly OrderedDictionary<string, (string Text, Place Place)> texts = [];

    public IEnumerable<(LanguageEntity Row, Place Place)> Rows =>
        texts.Select(text => (new LanguageEntity { Key = text.Key, Type = OrdinaryText, Name = text.Value.Text }, text.Value.Place));

    public void Add(Sheet file)
    {
        foreach (var row in file.Rows)
        {
            if (row.Find("key") is not { } key || row.Find("text") is not { } text)
                throw file.Header.Fault("a text file needs the columns key and text");
            if (text == "")
                throw row.Place.Fault(@"a key without a text; a new line within a text is written \n");
            if (row.Find("number") is { } number)
                Add(StatusCode.TextKey(int.Parse(number)), text, row.Place);
            if (key != "")
                Add(key, text, row.Place);
        }
    }

    /// <summary>A key may come again, but only with the same text.</summary>
    public void Add(string key, string text, Place place)
    {
        key = key.ToLowerInvariant();
        if (!texts.TryAdd(key, (text, place)) && texts[key].Text != text)
            throw place.Fault($"the key {key} has another text at {texts[key].Place}");
    }
}
