namespace Gloamcraft.Protocol.Tests;

public class MailDocumentTests
{
    /// <summary>Servers expect a text for every member.</summary>
    [Fact]
    public void Missing_answers_are_sent_as_empty_texts()
    {
        Assert.Equal(
            """{"score":"7","openEndedAnswer":"","origin":""}""", JsonText.Write(new PostmanRequestBody { score = "7" }));
        Assert.Equal("""{"origin":""}""", JsonText.Write(new PostmanOriginRequestBody()));
    }
}
